/*
 * Looks up a row of the table by name and applies its font size and spacing for the current
 * language to the Text beside it. OnStart does so once and then follows LanguageIndex, so a change
 * of language takes effect at once.
 */
#include "config/CfgManager.h"
#include "config/TextTables.h"
#include "engine/base/Log.h"
#include "engine/interface/Text.h"
#include "ui/SettingInfoVM.h"
#include "ui/binding/ViewModelManager.h"

namespace game {

// Gives the text of its object the size and spacing that suit the player's language.
class I18NTextPropertyModify : public Component {
 public:
  std::string I18NUIConigName;  // a row of the table I18NUIConfig
  FIELDS(I18NTextPropertyModify, I18NUIConigName)

  void OnStart() override {
    if (!CfgManager::GetTable<I18NUIConfigTable>().GetRecord(I18NUIConigName)) {
      Log::Error("I18NTextPropertyModify not match key: {0}", I18NUIConigName);
      // A name without a row leaves nothing to apply, so the component removes itself before it
      // subscribes.
      return Destroy(this);
    }
    auto& language = ViewModelManager::GetViewModel<SettingInfoVM>().LanguageIndex;
    // The subscription reports later changes only, so the present language is applied by hand. The
    // old value is ignored, hence the 0.
    OnLanguageChanged(0, language.Value());
    language.OnValueChanged(this, &I18NTextPropertyModify::OnLanguageChanged);
  }

 private:
  void OnLanguageChanged(int, int newValue) {
    const I18NUIConfig* config = CfgManager::GetTable<I18NUIConfigTable>().GetRecord(I18NUIConigName);
    Text* text = GetComponent<Text>();
    if (!config || !text) return;
    const auto language = static_cast<Language>(newValue);
    text->SetFontSize(static_cast<float>(config->FontSizeSet[language]));
    const Vec4 spacing = config->SpaceOptionsSet[language];
    text->SetSpacing({spacing.x, spacing.y, spacing.z, spacing.w});
  }
};
REGISTER_CLASS(I18NTextPropertyModify)

}  // namespace game
