// Captain Fishbeard, boss of the bay. His bathtub rolls on tracks, which run as fast as he goes.
#pragma once

#include "enemies/bosses/BossController.h"

namespace game {

class Boss02Controller : public BossController {
 public:
  void OnWalking(bool) override { SetTrackSpeed(-SpeedFactor() * Info().MoveSpeed); }
  void OnEndWalking() override { SetTrackSpeed(0); }

 private:
  void OnAwake() override;
  void SetTrackSpeed(float speed);

  std::vector<std::shared_ptr<Material>> m_caterplillarMats;
};

}  // namespace game
