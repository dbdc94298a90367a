/*
 * Names four kinds of chest: normal or rare, level or shop.
 */
#pragma once

namespace game {

enum class ChestType { LevelNormal, LevelRare, ShopNormal, ShopRare };

}  // namespace game
