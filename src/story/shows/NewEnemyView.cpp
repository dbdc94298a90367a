/*
 * Fills a card for one enemy from the config tables, slides it in from the left and closes it on a
 * press once a wait is over. InitOnce binds widgets to the view model, so for each showing Init
 * resets the wait and lets UpdateInfo bring in the new texts. Refresh then counts the wait,
 * watches for presses and hands over to CloseCurrent, which tells the level and the tutorial
 * before the view closes.
 */
#include "story/shows/NewEnemyView.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/GlobalSetting.h"
#include "core/GlobalInfos.h"
#include "core/events/AchievementEvent.h"
#include "core/events/LevelLogicEvent.h"
#include "core/events/TutorialEvent.h"
#include "engine/input/Input.h"
#include "engine/interface/Button.h"
#include "engine/interface/PointerModule.h"
#include "engine/interface/UIRect.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/RunningLevel.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(NewEnemyVM)
REGISTER_CLASS(NewEnemyView)

namespace {
constexpr Vec3 kCardAway{-900, 0, 0};
}

void NewEnemyVM::UpdateInfo(int EnemyID, Delegate<void(const std::vector<std::string>&)> callback) {
  const EnemyInfo* enemy = CfgManager::GetTable<EnemyInfoTable>().GetRecord(EnemyID);
  const EnemyIntroduction* page = CfgManager::GetTable<EnemyIntroductionTable>().GetRecord(EnemyID);
  // Both tables need a row for the enemy. If one is missing, the view model keeps the values it
  // had.
  if (!enemy || !page) return Log::Error("EnemyInfo and EnemyIntroduction of {0} is not added!", EnemyID);

  const auto title = std::make_shared<I18NBO_ParamsText>();
  title->SetBase(I18NVM::GetPlainText("New_Enemy_Title_Format"));
  title->SetArgs(I18NVM::TextOf(enemy->Name), I18NVM::TextOf("EnemyType_" + ToText(enemy->Type)));
  Title = title;
  const GlobalSetting& setting = GlobalSetting::Get();
  const LevelMode mode = RunningLevel::Get().CurrentLevelMode;
  // With thresholds {100, 500} and a health of 600 in the level's mode, the key becomes
  // "New_Enemy_HP_High".
  HP = I18NVM::GetPlainText("New_Enemy_HP_" + CompareThreshold(setting.HPThreshold, enemy->HealthSet[mode]));
  Speed = I18NVM::GetPlainText("New_Enemy_Speed_" +
                               CompareThreshold(setting.SpeedThreshold, enemy->MoveSpeedSet[mode]));
  Introduction = I18NVM::GetPlainText(page->InfoId);
  // For the boss of this level the introduction set above is replaced by one that also takes the
  // number of entries in Health.
  const auto* boss = GlobalInfos::Get(LevelLogicAttribute::BossConfig);
  if (boss && boss->BossID == EnemyID) {
    const auto withLives = std::make_shared<I18NBO_ParamsText>();
    withLives->SetBase(I18NVM::GetPlainText("New_Enemy_Lives"));
    withLives->SetArgs(I18NVM::TextOf(page->InfoId), boss->Health.size());
    Introduction = withLives;
  }
  HasSkill = !page->SkillId.empty();
  Avatar = UISpriteResources::LoadSprite("EnemyAvatar", page->SpriteId);
  if (callback && HasSkill.Value()) callback(page->SkillId);
}

std::string NewEnemyVM::CompareThreshold(const std::vector<float>& threshold, float target) {
  // With fewer than two bounds there is nothing to compare. A value equal to a bound is in the
  // middle: with {100, 500}, 99 is "Low", while 100 and 500 are "Middle".
  if (threshold.size() < 2) return "Middle";
  return target > threshold[1] ? "High" : target < threshold[0] ? "Low" : "Middle";
}

void NewEnemyView::InitOnce() {
  BindValueFrom(m_title, newEnemyVM->Title);
  BindValueFrom(m_introText, newEnemyVM->Introduction);
  BindSpriteFrom(m_avatar, newEnemyVM->Avatar);
  OnClick(mOkBtn, Action(this, &NewEnemyView::CloseCurrent));
  // Both animations reckon from this resting place, so it is read before ShowAnimation first moves
  // the panel.
  m_originPos = m_panel->LocalPosition();
}

void NewEnemyView::Init() {
  mCanClose = false;
  mCanCloseTimer = 0;
  // HideAnimation switched the cover off when the card was last shown.
  m_cover->Owner().SetActive(true);
  mBtnMask->SetActive(true);
  mBtnMaskProgress->SetFillAmount(1);
  AudioManager::Instance().PlayAudio(AudioType::ui_pop_monster);
  newEnemyVM->UpdateInfo(UIParameters().enemyID);
  EventManager_::Instance().DispatchEvent<AchievementEvent::CheckEnemy>();
  ShowAbilities();
  FitBackgrounds();
}

void NewEnemyView::ShowAbilities() {
  const EnemyInfo* enemy = CfgManager::GetTable<EnemyInfoTable>().GetRecord(UIParameters().enemyID);
  if (!enemy) return;
  m_Hp->Rate(GlobalSetting::Get().HPThreshold, enemy->HealthSet.Easy);
  m_Speed->Rate(GlobalSetting::Get().SpeedThreshold, enemy->MoveSpeedSet.Easy);
}

void NewEnemyView::FitBackgrounds() {
  // The share of the blue image that the text needs, and a little more: a text 300 high on an
  // image 600 high gives 0.52, and 0.53 for the white one.
  const float fill = m_infoRect->Size().y / m_blueBG->GetComponent<UIRect>()->Size().y + 0.02f;
  m_blueBG->SetFillAmount(fill);
  m_whiteBG->SetFillAmount(fill + 0.01f);  // an even edge around the blue one
}

void NewEnemyView::Refresh() {
  if (!mCanClose && !IsClosed()) {
    mCanCloseTimer += Time::UnscaledDelta();
    mCanClose = mCanCloseTimer >= CanCloseTime;
    // Runs from 1 down to 0: with a wait of 2.5 seconds, 0.6 is left after the first second.
    mBtnMaskProgress->SetFillAmount(InverseLerp(CanCloseTime, 0, mCanCloseTimer));
    mBtnMask->SetActive(!mCanClose);
  }
  if (!mCanClose || IsClosed() || !Input::AnyWentDown() || UIManager::IsCovered(*this)) return;
  CloseCurrent();
  // The card closes first, so a button below is clicked after the show's end has been announced.
  // Keys close the card without clicking anything.
  if (Input::WentDown(0)) ClickBelow();
}

// Who presses a button beside the card means that button.
void NewEnemyView::ClickBelow() const {
  // The first graphic that isn't the cover decides, whether or not it belongs to a button. Buttons
  // of the card itself are left out, as they get their click in the usual way.
  for (const Graphic* graphic : PointerModule::HitTest(Input::PointerPosition())) {
    if (graphic == m_cover.Get()) continue;
    auto* button = graphic->GetComponentInParents<Button>();
    if (button && !button->GetComponentInParents<NewEnemyView>()) button->Click();
    return;
  }
}

void NewEnemyView::CloseCurrent() {
  // Both the button and Refresh lead here, perhaps for the same press; once the view counts as
  // closed, the events aren't sent again.
  if (!mCanClose || IsClosed()) return;
  const int enemyID = UIParameters().enemyID;
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::EndNewEnemyShow>();
  EventManager_::Instance().DispatchEvent(TutorialEvent::EndNewEnemyShow{.enemyID = enemyID});
  CloseSelf();
}

Routine NewEnemyView::ShowAnimation() {
  m_panel->SetLocalPosition(m_originPos + kCardAway);
  co_await DoLocalTranslate(m_panel, m_originPos, 0.2f, TweenMode::Parabola).SetIsUnscaleTime(true);
}

Routine NewEnemyView::HideAnimation() {
  co_await NextFrame();  // the press that has closed it isn't one on the map
  // From here on the cover no longer catches touches, though the card is still sliding out.
  m_cover->Owner().SetActive(false);
  co_await DoLocalTranslate(m_panel, m_originPos + kCardAway, 0.2f, TweenMode::Accelerated)
      .SetIsUnscaleTime(true);
}

}  // namespace game
