/*
 * Fills a bar over unscaled time and, once it is full, swaps the close button for the done button
 * and calls OnWatched, if one was given.
 */
#include "analytics/publisher/StandInAdView.h"

#include "engine/scene/Time.h"

namespace game::Pellor {

REGISTER_CLASS(StandInAdView)

void StandInAdView::Init() {
  m_watched = 0;
  m_progress->SetFillAmount(0);
  m_done->Owner().SetActive(false);
  m_close->Owner().SetActive(true);
  m_hint->SetActive(static_cast<bool>(UIParameters().OnWatched));
}

void StandInAdView::Refresh() {
  // A full bar ends the work here, so the callback runs once per Init.
  if (m_watched >= seconds) return;
  m_watched += Time::UnscaledDelta();
  m_progress->SetFillAmount(m_watched / seconds);
  if (m_watched < seconds) return;
  m_hint->SetActive(false);
  m_done->Owner().SetActive(true);
  m_close->Owner().SetActive(false);
  if (const Action watched = UIParameters().OnWatched) watched();
}

}  // namespace game::Pellor
