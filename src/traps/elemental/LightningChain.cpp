#include "traps/elemental/LightningChain.h"

namespace game {

REGISTER_CLASS(LightningChain)

void LightningChain::Init(int, float, float) {
  if (const auto callback = std::exchange(m_callback, nullptr)) callback(Owner());
}

}  // namespace game
