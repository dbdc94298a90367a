// Texts as objects: they tell when the player changes the language, and whatever shows them follows. I18NVM
// gives them out.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Text.h"
#include "ui/binding/BindableObject.h"

namespace game {

class AI18NBO : public ABindableObject {
 public:
  virtual std::string GetText() const = 0;
  // None for the default font.
  virtual std::shared_ptr<Font> GetFontAsset() const = 0;
};

// A text and its font in the current language.
class I18NBO_PlainText : public AI18NBO {
 public:
  explicit I18NBO_PlainText(std::string text = "", std::shared_ptr<Font> font = nullptr)
      : m_text(std::move(text)), m_font(std::move(font)) {}

  std::string GetText() const override { return m_text; }
  std::shared_ptr<Font> GetFontAsset() const override { return m_font; }
  void SetText(std::string text) { Set(m_text, std::move(text)); }
  // Both at once, told once.
  void SetGroup(std::string text, std::shared_ptr<Font> font);

 private:
  std::string m_text;
  std::shared_ptr<Font> m_font;
};

// A text whose places {0}, {1} ... are filled:
//
//   m_count.SetBase(I18NVM::GetPlainText("Shop_Count"));
//   m_count.SetArgs(bought, limit);
class I18NBO_ParamsText : public AI18NBO {
 public:
  ~I18NBO_ParamsText() override { Follow(nullptr); }

  // Empty without a base.
  std::string GetText() const override;
  std::shared_ptr<Font> GetFontAsset() const override;

  // From now on the text changes with its base.
  void SetBase(std::shared_ptr<I18NBO_PlainText> base);
  template <class... Args>
  void SetArgs(const Args&... args) {
    Set(m_args, {ToText(args)...});
  }
  // Both at once, told once. It goes on following the base that SetBase gave.
  template <class... Args>
  void SetGroup(std::shared_ptr<I18NBO_PlainText> base, const Args&... args) {
    SetBoth(std::move(base), {ToText(args)...});
  }

 private:
  void SetBoth(std::shared_ptr<I18NBO_PlainText> base, std::vector<std::string> args);
  void Follow(std::shared_ptr<I18NBO_PlainText> base);

  std::shared_ptr<I18NBO_PlainText> m_base;
  std::shared_ptr<I18NBO_PlainText> m_followed;
  std::vector<std::string> m_args;
};

}  // namespace game
