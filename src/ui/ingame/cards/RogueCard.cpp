/*
 * Shows one card and reports when it is tapped. Init first undoes what an earlier use left behind,
 * then RogueCardVM::UpdateInfo turns the config into texts and sprites, which reach the widgets
 * through the bindings made in InitOnce. Colours and styles don't go through the view model:
 * SetCardTextStyle picks them by quality and starts the delayed effect.
 */
#include "ui/ingame/cards/RogueCard.h"

#include "config/EffectTables.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/cards/ACardBase.h"
#include "ui/UISpriteResources.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(RogueCardVM)
REGISTER_CLASS(RogueCard)

std::string RogueCardVM::QualityMap(int quality) {
  constexpr const char* kKeys[] = {"Card_Quality_Rare", "Card_Quality_Epic", "Card_Quality_Legend"};
  // Qualities count from 1 and the array from 0: quality 1 gives the rare key, 3 the legend key,
  // and 0 or 4 an empty one.
  return quality >= 1 && quality <= 3 ? kKeys[quality - 1] : "";
}

void RogueCardVM::UpdateInfo(const ACardConfigBase& cardConfig) {
  const CardInfo& card = *cardConfig.BaseInfo;
  CardName = I18NVM::GetPlainText(card.NameKey);
  CardQuality = I18NVM::GetPlainText(QualityMap(card.Quality));
  CardDescription = cardConfig.Description();
  Level = Format("LV.{0}", card.Level);
  // The icon goes by the card's ID, the three backgrounds by its quality: a card with ID 7 and
  // quality 2 loads rgCard_7 and rgCard_bg_2.
  Icon = UISpriteResources::LoadSprite("RogueIcons", Format("rgCard_{0}", card.ID));
  MainBg = UISpriteResources::LoadSprite("RogueBg", Format("rgCard_bg_{0}", card.Quality));
  IconBg = UISpriteResources::LoadSprite("RogueBg", Format("rgCard_icBg_{0}", card.Quality));
  LvBg = UISpriteResources::LoadSprite("RogueBg", Format("rgCard_lvBg_{0}", card.Quality));
}

void RogueCard::InitOnce() {
  // The bindings are made once and outlive a single use, so Init only has to update the view
  // model.
  BindValueFrom(*m_nameText, m_cardVM->CardName);
  BindValueFrom(*m_qualityText, m_cardVM->CardQuality);
  BindValueFrom(*m_lvText, m_cardVM->Level);
  BindValueFrom(*m_contentText, m_cardVM->CardDescription);
  BindSpriteFrom(*m_background, m_cardVM->MainBg);
  BindSpriteFrom(*m_levelBg, m_cardVM->LvBg);
  BindSpriteFrom(*m_iconBg, m_cardVM->IconBg);
  BindSpriteFrom(*m_icon, m_cardVM->Icon);
}

void RogueCard::Init() {
  // It may have been somebody else's a moment ago.
  StopAllTweenImmediately(GetTransform());
  // CardSelectingView leaves a taken card enlarged, transparent and without its effect, so all
  // three are put back here.
  SetCardScale(1);
  m_cg->SetAlpha(1);
  SetEffectEnable(true);
  // Hides the effect of the quality shown before; DelayShowEffect turns on the one for the new
  // quality.
  for (Transform* effect : m_effectRoot->Children()) effect->Owner().SetActive(false);
  const auto& config = UIParameters().CardConfig;
  if (!config) return;
  m_cardVM->UpdateInfo(*config);
  SetUsingFont(*m_contentText);
  SetCardTextStyle(config->BaseInfo->Quality);
}

void RogueCard::SetCardTextStyle(int quality) {
  // Quality 1 becomes index 0. Quality 0 wraps round to the largest size_t, so the single size
  // check below catches it as well as a quality that is too high, and a default look is used.
  const auto index = static_cast<size_t>(quality - 1);
  const auto of = [index](const auto& looks) {
    return index < looks.size() ? looks[index] : std::ranges::range_value_t<decltype(looks)>();
  };
  m_lvText->SetStyle(of(lvFontMats));
  m_qualityText->SetStyle(of(qualityFontMats));
  m_nameText->SetColor(of(nameColors));
  m_lvText->SetColor(of(lvColors));
  m_contentText->SetColor(of(contentColors));
  m_qualityText->SetGradient(Color(), of(qualityColors));
  // The routine is started only on an active card; an inactive one gets its texts styled but no
  // effect.
  if (Owner().IsActive()) StartRoutine(DelayShowEffect(index));
}

Routine RogueCard::DelayShowEffect(size_t index) {
  co_await RealSeconds(effectDelayTime);
  if (Transform* effect = m_effectRoot->Child(index)) effect->Owner().SetActive(true);
}

void RogueCard::OnSelect() {
  // Without a callback the card neither reports nor grows, as in UpgradeCardView.
  if (!UIParameters().OnSelectCallBack) return;
  // The callback goes first because it may ask this very card to shrink; the growth has to be the
  // last request.
  UIParameters().OnSelectCallBack(UIParameters().CardID);
  ViewMotions::ScaleTo(GetTransform(), selectScale, scaleDuration, TweenMode::Parabola);
}

void RogueCard::OnCancelSelect() {
  // Shrinking takes half as long as growing, 0.1 s with the default duration.
  ViewMotions::ScaleTo(GetTransform(), 1, scaleDuration / 2, TweenMode::Parabola);
}

}  // namespace game
