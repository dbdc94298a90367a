/*
 * Shows the run's score as a bar that fills towards the next chest. Refresh copies the score in,
 * and a change of it runs CheckProgress, which works out the stage and moves the bar and its tip.
 * A change of stage in turn runs OnStageChanged, which swaps the pictures or shows the full state.
 */
#include "challenge/screens/DareScoreProgress.h"

#include "challenge/DareRewards.h"
#include "core/GlobalInfos.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/EasyTween.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "ui/UISpriteResources.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/ingame/chests/ChestView.h"

namespace game {

REGISTER_CLASS(DareScoreProgress)

void DareScoreProgress::InitOnce() {
  _scoreStagePoint = DareRewards::StagePoints();
  BindValueFrom(m_scoreText, _score);
  _score.OnValueChanged(this, &DareScoreProgress::CheckProgress);
  _stageValue.OnValueChanged(this, &DareScoreProgress::OnStageChanged);
  LongPressTipHelper::ExplainOnPress(*m_box, "Ingame_Chest_Tapinfo");
}

void DareScoreProgress::Init() {
  m_bar->SetFillAmount(_lastPercent = 0);
  m_tip->SetAnchoredPosition({effectFix, 0});
  Refresh();
  // Called directly, since Refresh only leads to it when the score changes.
  CheckProgress();
  SetPictures();
  ShowFull(_stageValue.Value() == std::ssize(_scoreStagePoint));
}

void DareScoreProgress::Refresh() { _score = GlobalInfos::Get(LevelLogicAttribute::Score); }

void DareScoreProgress::CheckProgress() {
  if (_scoreStagePoint.empty()) return;
  _stageValue = DareRewards::StageOf(_score.Value());
  // Beyond the last point, the last stretch stays in use, and the percent is held at 1.
  const size_t next = std::min(static_cast<size_t>(_stageValue.Value()), _scoreStagePoint.size() - 1);
  const int from = next == 0 ? 0 : _scoreStagePoint[next - 1],
            range = std::max(_scoreStagePoint[next] - from, 1);
  // With points 100, 300 and 600, stage 1 and a score of 150, from is 100 and range 200, so
  // percent is 0.25 and the tip goes to 0.25 * 420 + 10 = 115. The range is at least 1, so equal
  // points don't divide by zero.
  const float percent = Clamp01(static_cast<float>(_score.Value() - from) / static_cast<float>(range));
  // The bar starts from the previous percent, which the new one replaces in the same step.
  DoFillAmount(m_bar, std::exchange(_lastPercent, percent), percent, 0.3f).SetIsUnscaleTime(true);
  DoAnchoredTranslate(m_tip, {percent * effectFactor + effectFix, 0, 0}, 0.3f).SetIsUnscaleTime(true);
}

void DareScoreProgress::OnStageChanged(int old, int stage) {
  Transform& box = m_box->GetTransform();
  // A stage equal to the number of points means that the last chest is reached; the box swells,
  // and the stars come on at its largest.
  if (stage == std::ssize(_scoreStagePoint)) {
    _sequence = EasyTween::Sequence(this)
                    .Append(ViewMotions::ScaleTo(box, 1.1f, 0.15f))
                    .AddCallback([this] { ShowFull(true); })
                    .Append(ViewMotions::ScaleTo(box, 1, 0.15f))
                    .Play();
    return;
  }
  ShowFull(false);
  if (stage > old) AudioManager::Instance().PlayAudio(AudioType::get_item);
  // When the stage falls, or the box is still moving, the pictures change at once and no second
  // sequence is started on the box.
  if (stage < old || _sequence.IsPlaying()) return ChangePictures();
  box.SetLocalScale(Vec3::One());
  _sequence = EasyTween::Sequence(this)
                  .Append(ViewMotions::ScaleTo(box, 0.1f, 0.1f))
                  .AddCallback([this] { ChangePictures(); })
                  .Append(ViewMotions::ScaleTo(box, 1.1f, 0.1f))
                  .Append(ViewMotions::ScaleTo(box, 1, 0.1f))
                  .Play();
}

// Those of the chest that comes next.
void DareScoreProgress::SetPictures() {
  constexpr const char* kBars[] = {"jn_jindu_bule", "jn_jindu_red", "jn_jindu_zi", "jn_jindu_jin"};
  // With four points, stage 4 still gives index 3, and with no points the index is 0. kBars has
  // four names, so there may be no more than four points.
  const int index = std::max(0, std::min(_stageValue.Value(), static_cast<int>(_scoreStagePoint.size()) - 1));
  m_box->SetSprite(ChestView::ChestSprite(static_cast<ChestType>(index)));
  m_bar->SetSprite(UISpriteResources::LoadSprite("DareDynamic", kBars[index]));
}

void DareScoreProgress::ChangePictures() {
  SetPictures();
  m_reached->Play();
}

void DareScoreProgress::ShowFull(bool isFull) {
  m_stars->SetActive(isFull);
  m_tip->Owner().SetActive(!isFull);
}

}  // namespace game
