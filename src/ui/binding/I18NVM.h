// The game's texts by key, in the player's language:
//
//   I18NVM::GetPlainText("Confirm")->GetText()
//   BindValueFrom(m_title, I18NVM::GetBindableText("Shop_Title"));
//
// Whoever asks for a key gets the same object. A change of language rewrites them all where they are, so that
// what shows them follows. Start-up registers it with ViewModelManager.
#pragma once

#include <string>
#include <string_view>

#include "core/GameTypes.h"
#include "engine/base/OrderedMap.h"
#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

struct I18N;

class I18NVM : public ViewModelBase {
 public:
  // A key that the table lacks gives the text of "Text_Not_In_I18N".
  static std::shared_ptr<I18NBO_PlainText> GetPlainText(std::string_view textID);
  // As it reads now, with its places {0}, {1} ... filled if there are values for them.
  template <class... Args>
  static std::string TextOf(std::string_view textID, const Args&... args) {
    const std::string text = GetPlainText(textID)->GetText();
    return sizeof...(args) == 0 ? text : Format(text, args...);
  }
  static TBindableObject<AI18NBO>& GetBindableText(std::string_view textID);
  // With its thousands apart, as the language writes them.
  static std::string TextOfNumber(int64_t number);

  TBindableValue<game::Language> Language;

  void OnCreate() override;
  void UpdateProperties() override;

 private:
  // None when the table lacks it.
  std::shared_ptr<I18NBO_PlainText> Find(const std::string& textID);
  void UpdateAllText();
  void Fill(I18NBO_PlainText& text, const I18N& row) const;

  OrderedMap<std::string, std::shared_ptr<I18NBO_PlainText>> m_textRegistry;
  std::unordered_map<std::string, std::unique_ptr<TBindableObject<AI18NBO>>> m_bindableTextRegistry;
};

}  // namespace game
