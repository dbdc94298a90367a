// For a while, the unit pays more when it is killed.
#pragma once

#include "enemies/buffs/IBuff.h"

namespace game {

class CoinRewardBuff : public IBuff, public ICoinRewardBuff {
 public:
  CoinRewardBuff(float countDown, int rewardNum) : m_countDown(countDown), m_rewardNum(rewardNum) {}
  bool IsUnique() const override { return true; }
  std::shared_ptr<IBuff> Clone() const override {
    return std::make_shared<CoinRewardBuff>(m_countDown, m_rewardNum);
  }
  void OnGetBuff() override { m_timer = 0; }
  void Update() override;
  int OnGetReward() override { return m_rewardNum; }

 private:
  float m_countDown;
  int m_rewardNum;
  float m_timer = 0;
};

}  // namespace game
