// Coins that fly into the counter. Most count when they are there; those for an ad are the player's already.
#include "core/UIViewName.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "ui/ingame/GamingPanel.h"
#include "ui/ingame/coins/InGameCoinRewardEffectView.h"
#include "ui/ingame/coins/InGameCoinRewardEffectViewV2.h"
#include "ui/ingame/coins/InGameGoldPackageEffectView.h"

namespace game {

void GamingPanel::ListenToCoins() {
  m_subscriptions.Add<LevelLogicEvent::OnJumpWaitToWave>(
      [this](const LevelLogicEvent::OnJumpWaitToWave& event) {
        // One coin for each 5 of the reward: 40 sends 8 coins.
        FlyCoins(m_nextWaveRoot->Position(), event.coinReward, 5, 1500, Credit(event.coinReward));
      });
  m_subscriptions.Add<LevelLogicEvent::OnAdCoinReward>([this](const LevelLogicEvent::OnAdCoinReward& event) {
    // The empty callback keeps the reward from being counted a second time on landing.
    FlyCoins(event.startPos, event.coinReward, 50, 1700, {});
  });
  m_subscriptions.Add<LevelLogicEvent::OnSettleRecycleTrapReward>({this, &GamingPanel::OnSettleRecycleTrap});
  m_subscriptions.Add<LevelLogicEvent::OnShowCoinGet>({this, &GamingPanel::OnShowCoinBoomEffect});
  m_subscriptions.Add<CoinBagEvent::CoinBag_Create>({this, &GamingPanel::ShowGoldPackAge});
}

// The division rounds down, but the credit does not depend on it: 23 at 5 each sends 4 coins, and
// Credit still adds 23.
void GamingPanel::FlyCoins(Vec3 from, int reward, int worthOfOne, float speed, Action landed) {
  if (reward == 0) return;
  UIManager::OpenView<InGameCoinRewardEffectView>({.From = from.XY(),
                                                   .Target = m_coinRoot->Position().XY(),
                                                   .CoinCount = reward / worthOfOne,
                                                   .FlySpeed = speed},
                                                  {.closed = std::move(landed)});
}

// A flight may outlast its level.
Action GamingPanel::Credit(int reward) {
  // Keeps a handle to the panel and a copy of the reward, since the event is gone by the time the
  // coins land. If the panel has closed or the level has no logic then, nothing is added.
  return [panel = OpenedView(this), reward] {
    const LevelManager& level = LevelManager::Instance();
    if (panel.IsOpen() && level.Logic) level.Logic->IncreaseCoin(reward);
  };
}

// One sale comes as a series of events: Begin opens the view, OneSold adds a coin at the place of
// the trap, AllSold sends them off and Finish closes the view. The whole reward is taken from
// Begin and credited once, on closing.
void GamingPanel::OnSettleRecycleTrap(const LevelLogicEvent::OnSettleRecycleTrapReward& event) {
  using enum LevelLogicEvent::OnSettleRecycleTrapReward::Operation;
  if (event.operation == Begin)
    coinSettleEffect = UIManager::OpenView<InGameCoinRewardEffectViewV2>(
        {.CoinShowCount = event.trapCount, .Target = m_coinRoot->Position().XY(), .FlySpeed = 2000},
        {.closed = Credit(event.coinReward)});
  // Begin passes here too and matches none of the cases below. Steps that come when the view is no
  // longer open are ignored.
  if (!coinSettleEffect.IsOpen()) return;
  auto& coins = *coinSettleEffect.As<InGameCoinRewardEffectViewV2>();
  if (event.operation == OneSold) coins.AddCoin(event.coinsPos.x, event.coinsPos.y);
  if (event.operation == AllSold) coins.AllFly();
  // The member is emptied before the view closes, so whatever runs on closing finds no flight
  // here.
  if (event.operation == Finish) UIManager::CloseView(std::exchange(coinSettleEffect, {}));
}

void GamingPanel::OnShowCoinBoomEffect() {
  EffectManager::Instance().Play(CoinFlight::kGlitter, {.pos = m_coinRoot->Position()});
  AudioManager::Instance().PlayAudio(AudioType::Candy_Pop_5);
}

void GamingPanel::ShowGoldPackAge(const CoinBagEvent::CoinBag_Create&) {
  // Further packages are ignored, not queued. The flight is asked for as well, because m_goldPack
  // is set only on landing.
  if (m_goldPack.IsOpen() || m_goldFlight.IsOpen()) return;
  // The callback may run after the panel has closed, so it asks the handle before it uses this.
  m_goldFlight = UIManager::OpenView<InGameGoldPackageEffectView>(
      {.Target = tutorialTipBarRoot->Position().XY()}, {.closed = [this, panel = OpenedView(this)] {
        if (panel.IsOpen()) AddGoldPackage();
      }});
}

void GamingPanel::AddGoldPackage() {
  // Chosen on landing and not at the start, since the tutorial bar may open or close during the
  // flight.
  Transform* bar = m_tutorialBar.IsOpen() ? &m_tutorialBar->GetTransform() : tutorialTipBarRoot.Get();
  m_goldPack = UIManager::OpenView(UIViewName::GoldPackItem, ViewOptions{.parent = bar});
  m_goldPack->GetTransform().SetAsFirstSibling();  // nothing slides under the pointer when it goes
}

}  // namespace game
