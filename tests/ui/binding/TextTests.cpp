/*
 * Checks that localised texts follow the spoken language and fall back sensibly when a key or the
 * whole table is missing, and that the mosaic hides the middle of a text. The Reader fills the
 * text table and a font registry and answers for the language setting; Speak turns that setting
 * and runs a frame, after which texts already handed out show the new language.
 */
#include "config/CfgManager.h"
#include "config/TextTables.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/FontRegistry.h"
#include "core/GlobalInfos.h"
#include "engine/interface/Text.h"
#include "engine/interface/UIRect.h"
#include "engine/testing/TestHost.h"
#include "ui/binding/I18NText.h"
#include "ui/binding/I18NVM.h"
#include "ui/binding/TextMosaicProcessor.h"
#include "ui/binding/ViewModelManager.h"

using namespace game;

namespace {

// A game in two languages, with a setting that the test turns.
struct Reader : TestHost {
  Reader() {
    const auto fonts = std::make_shared<FontRegistry>();
    fonts->fontInfos = {{"han", han}};
    CachedAssets()["FontRegistry"] = fonts;
    // Answers for whatever whole-number attribute is asked, not just the language.
    EventManager::Instance().AddEventListener(GameDataEvent::GetAttribute_int,
                                              [this](int) { return spoken; });
    // "Ok" reads the same in both languages and names no font, so a switch of language changes
    // nothing in it. The last row supplies the text for keys that have none.
    SetTexts({Row("Hello", "你好", "Hello"), Row("Lines", "一\n二", "one\ntwo"), Row("Ok", "Ok", "Ok", ""),
              Row("Text_Not_In_I18N", "没有", "missing")});
    // Comes last, when the fonts, the setting and the table it draws on are in place.
    ViewModelManager::RegisterViewModel<I18NVM>();
  }
  // Replaces the whole table, so rows that aren't given again are gone, the one for missing keys
  // included.
  static void SetTexts(std::vector<I18N> rows) { CfgManager::Instance().Store<I18NTable>(std::move(rows)); }
  static I18N Row(std::string key, std::string chinese, std::string english,
                  std::string chineseFont = "han") {
    I18N row{std::move(key)};
    row.ContentSet.Chinese = std::move(chinese);
    row.ContentSet.English = std::move(english);
    row.FontAssetIDSet.Chinese = std::move(chineseFont);
    return row;
  }
  void Speak(Language language) {
    spoken = static_cast<int>(language);
    Step();
  }

  int spoken = static_cast<int>(Language::English);
  std::shared_ptr<Font> han = std::make_shared<Font>();
};

}  // namespace

TEST(LocalisedTexts, FollowTheLanguageWhereTheyAre) {
  Reader reader;
  const auto hello = I18NVM::GetPlainText("Hello"), ok = I18NVM::GetPlainText("Ok");
  EXPECT_EQ(hello, I18NVM::GetPlainText("Hello"));
  EXPECT_EQ(hello->GetText(), "Hello");
  EXPECT_EQ(&I18NVM::GetBindableText("Hello"), &I18NVM::GetBindableText("Hello"));
  int told = 0;
  I18NVM::GetBindableText("Hello").OnValueChanged(&reader, [&] { ++told; });
  // Counts in hundreds, so that the total tells the two listeners apart: 1 means that "Hello" was
  // told once and "Ok" not at all.
  ok->OnValueChanged(&reader, [&] { told += 100; });

  SceneObject& object = SceneObject::Create<UIRect>("text");
  Text& text = object.Add<Text>();
  // The key is set before the first frame, in which the component fills in the text.
  object.Add<I18NText>().Key = "Lines";
  reader.Step();
  EXPECT_EQ(text.GetText(), "one\ntwo");

  reader.Speak(Language::Chinese);
  EXPECT_EQ(hello->GetText(), "你好");
  EXPECT_EQ(hello->GetFontAsset(), reader.han);
  EXPECT_EQ(told, 1);
  EXPECT_EQ(text.GetText(), "一\n二");
  EXPECT_EQ(text.GetFont(), reader.han);

  Destroy(&object);
  reader.Step();
  // The language changes once more without the widget, which must no longer be written to.
  reader.Speak(Language::English);
}

TEST(LocalisedTexts, MissingKeysShowThatTheyAre) {
  Reader reader;
  EXPECT_EQ(I18NVM::GetPlainText("Nothing")->GetText(), "missing");
  // Missing keys share one object.
  EXPECT_EQ(I18NVM::GetPlainText("Nothing"), I18NVM::GetPlainText("Nobody"));
  reader.SetTexts({reader.Row("Nothing", "", "here now")});
  // A miss isn't remembered: once the table has the key, its own text is shown.
  EXPECT_EQ(I18NVM::GetPlainText("Nothing")->GetText(), "here now");
}

TEST(LocalisedTexts, WithoutAnyTableKeysAreShown) {
  Reader reader;
  reader.SetTexts({});
  // The row for missing keys is gone too, so the key itself is all there is to show.
  EXPECT_EQ(I18NVM::GetPlainText("Nothing")->GetText(), "Nothing");
}

TEST(TextMosaicProcessor, HidesTheMiddle) {
  // At most four characters stay at each end, fewer in a short text, and the middle becomes four
  // stars however much it hides. Two characters have no middle and stay as they are. Characters
  // are counted, not bytes: the last text has five, so two stay on each side.
  for (const auto& [text, shown] : {std::pair("abcdefghij", "abcd****ghij"),
                                    {"abcdefgh", "abc****fgh"},
                                    {"abc", "a****c"},
                                    {"ab", "ab"},
                                    {"", ""},
                                    {"äöü一二", "äö****一二"}})
    EXPECT_EQ(TextMosaicProcessor::Default.Process(text), shown);
}
