/*
 * Keeps one text object per key, made from the table on first request and shared afterwards. The
 * language setting is polled through UpdateProperties; when the value changes, the handler refills
 * the registered objects in place, and their own events carry the news to whatever is bound to
 * them.
 */
#include "ui/binding/I18NVM.h"

#include "config/CfgManager.h"
#include "config/TextTables.h"
#include "core/FontRegistry.h"
#include "core/GlobalInfos.h"
#include "ui/binding/ViewModelManager.h"

namespace game {

REGISTER_CLASS(I18NVM)

namespace {
constexpr const char* kMissingText = "Text_Not_In_I18N";
}  // namespace

void I18NVM::OnCreate() {
  UpdateProperties();
  // Attached after the first read, so that taking over the saved language doesn't set off a
  // rewrite.
  Language.OnValueChanged(this, &I18NVM::UpdateAllText);
}

void I18NVM::UpdateProperties() {
  Language = static_cast<game::Language>(GlobalInfos::Get(GameDataAttribute::Setting_Language));
}

// Falls back twice: a key without a row gives the text of kMissingText, and if that has no row
// either, the key itself as text. That last object isn't registered, so a change of language
// doesn't reach it.
std::shared_ptr<I18NBO_PlainText> I18NVM::GetPlainText(std::string_view textID) {
  I18NVM& self = ViewModelManager::GetViewModel<I18NVM>();
  const std::string key(textID);
  auto text = self.Find(key);
  if (!text) text = self.Find(kMissingText);
  return text ? text : std::make_shared<I18NBO_PlainText>(key);
}

std::shared_ptr<I18NBO_PlainText> I18NVM::Find(const std::string& textID) {
  if (const auto* known = m_textRegistry.Find(textID)) return *known;
  const I18N* row = CfgManager::GetTable<I18NTable>().GetRecord(textID);
  if (!row) return nullptr;
  const auto text = m_textRegistry[textID] = std::make_shared<I18NBO_PlainText>();
  Fill(*text, *row);
  return text;
}

TBindableObject<AI18NBO>& I18NVM::GetBindableText(std::string_view textID) {
  // The wrapper lives on the heap and is never replaced here, so the returned reference survives
  // later additions to the map.
  auto& wrapper = ViewModelManager::GetViewModel<I18NVM>().m_bindableTextRegistry[std::string(textID)];
  if (!wrapper) wrapper = std::make_unique<TBindableObject<AI18NBO>>(GetPlainText(textID));
  return *wrapper;
}

std::string I18NVM::TextOfNumber(int64_t number) {
  const std::string separator = TextOf("Number_Separator");
  std::string text;
  // 1234567 is first formatted as "1,234,567"; with a separator of " " it becomes "1 234 567". The
  // separator may be longer than one character.
  for (const char digit : Format("{0:N0}", number)) text += digit == ',' ? separator : std::string(1, digit);
  return text;
}

void I18NVM::UpdateAllText() {
  const I18NTable table = CfgManager::GetTable<I18NTable>();
  // Listeners may ask for further texts.
  for (size_t i = 0; i < m_textRegistry.size(); ++i) {
    const auto [key, text] = m_textRegistry.begin()[static_cast<ptrdiff_t>(i)];
    if (const I18N* row = table.GetRecord(key)) Fill(*text, *row);
  }
}

void I18NVM::Fill(I18NBO_PlainText& text, const I18N& row) const {
  const game::Language language = Language.Value();
  // Text and font go in together, so listeners never see the new words with the old font.
  text.SetGroup(row.ContentSet[language],
                FontRegistry::Instance().GetFontAsset(row.FontAssetIDSet[language]));
}

}  // namespace game
