// A card, as it is offered.
#pragma once

#include "engine/interface/Sprite.h"
#include "engine/interface/WidgetGroup.h"
#include "ui/UIView.h"
#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class ACardConfigBase;

// The values that a card's widgets are bound to. It knows nothing of the widgets, so setting a
// value in UpdateInfo is enough to change what is shown.
class RogueCardVM : public ViewModelBase {
 public:
  TBindableObject<AI18NBO> CardName, CardQuality;
  TBindableValue<std::string> CardDescription, Level;
  TBindableValue<std::shared_ptr<Sprite>> Icon, MainBg, IconBg, LvBg;

  // Reads cardConfig.BaseInfo without a check, so the config must have one.
  void UpdateInfo(const ACardConfigBase& cardConfig);
  // The key of its name; empty for a quality that doesn't exist.
  static std::string QualityMap(int quality);
};

struct RogueCardParams {
  // May be null: the card is then reset but gets no new texts or look.
  std::shared_ptr<const ACardConfigBase> CardConfig;
  // Handed back to the callback on a tap; the texts and sprites come from CardConfig, not from
  // this.
  int CardID = 0;
  Delegate<void(int cardID)> OnSelectCallBack;  // none: it is only to be looked at
};

// One card on the screen, used both for choosing and for display. CardSelectingView also moves,
// scales and fades it from outside, which is why Init resets all of that.
class RogueCard : public UIView<RogueCardParams> {
 public:
  // One for each quality.
  std::vector<Color> nameColors, qualityColors, lvColors, contentColors;
  // Picked by quality - 1, like the colours. A list that is too short gives a null style for the
  // qualities it lacks.
  std::vector<std::shared_ptr<TextStyle>> lvFontMats, qualityFontMats;
  // Seconds between Init and the effect of the card's quality.
  float effectDelayTime = 0.25f;
  // Used by OnSelect; OnCancelSelect returns to a scale of 1 in half the duration.
  float selectScale = 1.1f, scaleDuration = 0.2f;
  FIELDS_EXTENDING(RogueCard, IUIView, nameColors, qualityColors, lvColors, contentColors, lvFontMats,
                   qualityFontMats, effectDelayTime, selectScale, scaleDuration)

  void InitOnce() override;
  void Init() override;

  void OnSelect();
  void OnCancelSelect();
  // Switches the parent of all the effects, so it hides them whichever quality is showing.
  void SetEffectEnable(bool isEnabled) { m_effectRoot->Owner().SetActive(isEnabled); }
  // Sets the size at once and doesn't stop a scaling that is still running.
  void SetCardScale(float scale) { GetTransform().SetLocalScale(Vec3::One() * scale); }
  // Lets the owner fade the card as a whole.
  WidgetGroup& Group() const { return *m_cg; }

 private:
  void SetCardTextStyle(int quality);
  // The index is quality - 1 and may lie outside the children; then no effect is shown.
  Routine DelayShowEffect(size_t index);

  Widget<RogueCardVM> m_cardVM{this, ""};
  Widget<WidgetGroup> m_cg{this, ""};
  Widget<Button> m_button{this, "Background", {this, &RogueCard::OnSelect}};
  Widget<Image> m_background{this, "Background"}, m_levelBg{this, "Background/LVBG"};
  Widget<Image> m_iconBg{this, "Background/IconBg"}, m_icon{this, "Background/IconBg/Icon"};
  Widget<Text> m_nameText{this, "Background/NameText"}, m_lvText{this, "Background/LVBG/LVText"};
  Widget<Text> m_contentText{this, "Background/ContentText"}, m_qualityText{this, "Background/QualityText"};
  Widget<Transform> m_effectRoot{this, "Effect"};  // a child for each quality
};

}  // namespace game
