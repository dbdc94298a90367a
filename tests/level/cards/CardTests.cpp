/*
 * Tests what cards do to traps and thieves, how they are drawn and raised, and how the boxes that
 * offer them behave in a level. Effects and draws are measured on a bare one-lane stage that sets
 * up the card manager itself, while the boxes are tested in the whole game, steered by script
 * lines. The card manager is shared by the whole process, so the bare stage empties it when it
 * goes.
 */
#include <gtest/gtest.h>

#include "config/EffectTables.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "level/LevelViews.h"
#include "level/cards/CardBox.h"
#include "level/cards/CardConfigManager.h"
#include "level/cards/CardManager.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/TerrainManager.h"
#include "tests/analytics/publisher/ScriptedAds.h"
#include "tests/level/RunStage.h"
#include "tests/traps/TrapStage.h"

namespace game {
namespace {

// The road is row 1, from the start in column 0 to the candy in column 8, with walls on both
// sides.
struct CardStage : TrapStage {
  CardStage() : TrapStage({"#########", "S.......C", "#########"}) {
    AssetsManager::Instance().GetAsset<DataAsset>("UIViewRegistry");
    UIManager::Init();
    Cards().Init();
    // The rounds are running.
    EventManager::Instance().RemoveEvent(LevelLogicEvent_::GetValue_bool);
    // Says yes to each question but whether the level is over. The listener before it is removed
    // first, so that this one answers in its place. The plus turns the lambda into a plain
    // function pointer.
    EventManager::Instance().AddEventListener(
        LevelLogicEvent_::GetValue_bool, +[](int id) { return id != LevelLogicAttribute::IsOver; });
  }
  // Held cards would otherwise still be at work in the next stage.
  ~CardStage() { Cards().Clear(); }
  static CardManager& Cards() { return CardManager::Instance(); }

  // What a thief loses who stands on pins for that long.
  float HarmByPins(double seconds, bool areUpgraded = false) {
    TrapBase& pins = Put(kSpike, {1, 2});
    if (areUpgraded) pins.Upgrade(0);
    const EnemyController& thief = Dummy({1, 2});
    Run(seconds);
    return Lost(thief);
  }
  // Gives the x the thief has reached, not a difference. Both runs start in column 0, so a slower
  // thief shows as a smaller number.
  float WayWalked(double seconds) {
    const EnemyController& thief = Thief({1, 0}, {1, 8});
    Run(seconds);
    return PlaceOf(thief).x;
  }
};

// The measure gets a stage on which the card is already held, or not, and returns one number. It
// has to build what it needs itself and must not depend on chance that differs between runs.
struct CardCase {
  const char* says;
  int card;
  float least, most;  // by how much the measure changes with the card, as a factor; from nothing: to so much
  float (*measure)(CardStage&);
};

// Card 1 reads: if the pins take 10 without it, they must take between 11.9 and 12.1 with it.
// Where nothing happens without the card, as with the lightning, the bounds are the plain result,
// here a loss of 10 to 1000.
const CardCase kCardCases[] = {
    {"traps hit harder", 1, 1.19f, 1.21f, [](CardStage& s) { return s.HarmByPins(1); }},
    {"traps are ready sooner", 2, 1.05f, 1.25f, [](CardStage& s) { return s.HarmByPins(40); }},
    {"more coins", 3, 1.19f, 1.26f,
     [](CardStage& s) {
       return static_cast<float>(s.Stand({1, 2}).Info().Reward());
     }},
    {"thieves fly farther", 4, 1.24f, 1.26f,
     [](CardStage& s) {
       return s.Stand({1, 2}).Info().Mass();
     }},
    {"lightning leaps to a bystander", 5, 10, 1000,
     [](CardStage& s) {
       // Two cells from the pins, so that without the card it loses nothing.
       const EnemyController& bystander = s.Dummy({1, 4});
       s.HarmByPins(15);
       return s.Lost(bystander);
     }},
    {"traps poison", 6, 1.05f, 3, [](CardStage& s) { return s.HarmByPins(6); }},
    {"upgraded traps poison", 6, 1.05f, 3, [](CardStage& s) { return s.HarmByPins(6, true); }},
    {"thieves freeze", 7, 0.5f, 0.9f, [](CardStage& s) { return s.Run(12), s.WayWalked(6); }},
    {"a thief turns into a feeble chicken", 8, 0.39f, 0.41f,
     [](CardStage& s) {
       const EnemyController& thief = s.Dummy({1, 4});
       s.Run(15);
       return thief.CurrHP();
     }},
    {"stars fall", 9, 50, 1000,
     [](CardStage& s) {
       const EnemyController& bystander = s.Dummy({1, 4});
       // Thirty thieves fall one after another in the cell beside the bystander, which gives the
       // card many occasions. The three seconds after that leave time for what it sets off to
       // arrive.
       for (int i = 0; i < 30; ++i) s.Stand({1, 3}).GetDamage(1e6f, nullptr);
       s.Run(3);
       return s.Lost(bystander);
     }},
    {"traps hit twice as hard", 101, 1.99f, 2.01f, [](CardStage& s) { return s.HarmByPins(1); }},
    {"traps cost more", 101, 1.4f, 1.6f,  // a price has no fractions

     [](CardStage& s) { return static_cast<float>(s.Traps().GetTrapPrice(1)); }},
    {"thieves swim", 103, 1, 1,
     [](CardStage&) {
       // Both bounds are 1, so the skill must be listed exactly once: a second entry would fail as
       // well as none.
       return static_cast<float>(std::ranges::count(EnemyGenerator::Instance().GetExtraSkills(), 28));
     }},
    {"boxes drop", 104, 3, 3,
     [](CardStage&) {
       EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnStartSingleGame>();
       return static_cast<float>(FindComponents<CardBox>().size());
     }},
};

TEST(Cards, EachDoesWhatItSaysForAsLongAsItIsHeld) {
  enum Hand { kNever, kHeld, kGivenBack };
  for (const CardCase& test : kCardCases) {
    float measured[3];
    for (const Hand hand : {kNever, kHeld, kGivenBack}) {
      // A new stage for each hand, so that the three numbers differ by the card alone. The card is
      // added before the measure creates thieves and traps, since some effects are read from them
      // as soon as they stand.
      CardStage stage;
      if (hand != kNever) stage.Cards().AddCard(test.card);
      // Taken and given back at once: whatever the card changed has to be undone by this.
      if (hand == kGivenBack) stage.Cards().Clear();
      measured[hand] = test.measure(stage);
    }
    // Avoids dividing by zero, and is why some bounds are factors and others plain amounts.
    const float change = measured[kNever] == 0 ? measured[kHeld] : measured[kHeld] / measured[kNever];
    EXPECT_TRUE(change >= test.least && change <= test.most) << test.says << ": " << change;
    // Equal but for float rounding, so an effect that is merely weakened after the card is gone
    // fails too.
    EXPECT_FLOAT_EQ(measured[kGivenBack], measured[kNever]) << test.says;
  }
}

TEST(Cards, EveryRowHasItsNumbersAndItsClass) {
  CardStage stage;
  for (const CardInfo& row : CfgManager::GetTable<CardInfoTable>()) {
    const auto config = CardConfigManager::Instance().GetConfig(row.ID, row.Level);
    // Stops the test here, because the config is dereferenced below.
    ASSERT_TRUE(config && CardKinds::GetCardInstance(row.Processor)) << row.Note;
    const auto expected = Asset::Make<ACardConfigBase>(row.Config);
    // Through references to the base, typeid tells the class of the object itself, so a config
    // built as the wrong class is noticed.
    const ACardConfigBase &given = *config, &wanted = *expected;
    EXPECT_TRUE(typeid(given) == typeid(wanted)) << row.Note;
    // A name in the description without a value would leave a gap in the text shown to the player.
    for (const std::string& name : row.DescriptionParam) EXPECT_NE(config->GetProperty(name), "") << name;
  }
}

TEST(Cards, RiseToTheirHighestLevelAndLeaveTheHeap) {
  CardStage stage;
  CardManager& cards = stage.Cards();
  // Four times is enough to bring card 1 to its top, after which the draws below must not contain
  // it: their ids start at 2.
  for (int i = 0; i < 4; ++i) cards.GetNewCard(1);
  cards.GetNewCard(3);
  cards.GetNewCard(101);
  EXPECT_TRUE(stage.Logged("Not contain card-101"));
  EXPECT_FLOAT_EQ(stage.Traps().GlobalDamageBuff.Value(), 1.5f);
  // Draws are random, so the rules are checked on a hundred of them.
  for (int i = 0; i < 100; ++i) {
    std::set<int> ids;
    const std::vector<Int2> drawn = cards.RollCardsSpecial(1, 3, 2);
    for (const auto [id, level] : drawn) {
      // The level is the one the card would have once taken: card 3 is held at level 1 and offered
      // at 2, the others are new and offered at 1.
      EXPECT_TRUE(id >= 2 && id <= 9 && level == (id == 3 ? 2 : 1)) << id;
      ids.insert(id);
    }
    // The set drops repeats, so 3 means that no card came twice in a draw. It also makes sure that
    // there is a first card to look at below.
    ASSERT_EQ(ids.size(), 3);
    EXPECT_GE(drawn[0].x, 7);
  }
}

TEST(Cards, ADrawEndsWhenTooFewHaveWeight) {
  CardStage stage;
  std::vector<CardInfo> rows;
  for (CardInfo row : CfgManager::GetTable<CardInfoTable>()) {
    // Cards 1 and 2 alone keep their weight. Three are asked for, so the draw has to stop at two
    // instead of searching on.
    if (row.ID > 2) row.Weight = 0;
    rows.push_back(row);
  }
  CfgManager::Instance().Store<CardInfoTable>(rows);
  EXPECT_EQ(stage.Cards().RollCardsSpecial(1, 3, 2).size(), 2);
}

TEST(CardBox, FallsOnceInACardRoundAndGivesACardThatCanBeRaised) {
  RunStage stage;
  stage.ShortenWaves();
  stage.Play("give item 1002 100\nlevel 104");
  ASSERT_TRUE(stage.DefendUntil([] { return FindComponent<CardBox>(); }));
  stage.Play("expect round 3");
  // The condition is never met, so this just plays two more seconds, in which a second box would
  // show itself.
  stage.DefendUntil([] { return false; }, 2);
  EXPECT_EQ(FindComponents<CardBox>().size(), 1);

  const int coins = GameDataTool::GetCoin();
  LevelManager::Instance().Pause("Gaming");  // it opens while the player builds in peace
  stage.Play("answer off\ntap CardBox(Clone)/Box");
  stage.Press("CardSelectingView/Root/CardContent/#2/Background");
  // Lifts the pause of the same name set above. The game must still stand, because the open card
  // view holds a pause of its own.
  LevelManager::Instance().Resume("Gaming");
  EXPECT_TRUE(LevelManager::Instance().IsPause);
  stage.Press("CardSelectingView/Root/SelectBtn");
  stage.Press("UpgradeCardView/Root/BuyBtn");
  stage.Run(1);
  const auto held = CardManager::Instance().GetHoldingCards();
  ASSERT_EQ(held.size(), 1);
  // Here y is the level: the card came at 1 and was raised at once for the 100 coins missing
  // below.
  EXPECT_EQ(held[0].y, 2);
  EXPECT_EQ(GameDataTool::GetCoin(), coins - 100);
  EXPECT_EQ(GameDataTool::GetTreasurePassTryUseCount(), 1);
  EXPECT_FALSE(LevelManager::Instance().IsPause || FindComponent<CardBox>());
}

TEST(CardBox, LiesBesideThePitTrapOrBoxInWhichAThiefEnded) {
  RunStage stage;
  stage.Play("level 305\nplace 1 7 7\nwait-for round 1 20\nanswer off");
  const TileGrid& tiles = TerrainManager::Instance().Tiles;
  // Ends as the last sky cell of the map, so the level must have one.
  Int2 pit;
  for (const Int2 cell : tiles.Cells())
    if (tiles[cell]->IsSky()) pit = cell;
  std::set<std::pair<int, int>> taken;
  // The pit, the trap placed by the script, and one free cell twice: the second box there has to
  // make room for the first.
  for (const Int2 cell : {pit, Int2{7, 7}, Int2{8, 7}, Int2{8, 7}}) {
    const Ref box = CardBox::CreatePlaceCardBox(tiles[cell]->CraftPos() + Vec3::Up() * 0.2f);
    stage.Run(3);
    ASSERT_TRUE(box);
    const Int2 place = MapCellAt(box->GetTransform().Position());
    EXPECT_TRUE(IsRoadCell(place) && tiles[place]->isHold == HoldType::Empty) << place.x << " " << place.y;
    // Emplacing fails for a cell that an earlier box already lies in.
    EXPECT_TRUE(taken.emplace(place.x, place.y).second) << place.x << " " << place.y;
  }
}

TEST(CardBox, CallsThePlayerOnceNothingCoversIt) {
  RunStage stage;
  stage.Play("level 104\nwait-for round 1 10\nanswer off\nopen OperationTipView");
  CardBox::CreatePlaceCardBox(TerrainManager::Instance().GridIndex2Position({6, 7}));
  stage.Run(1);
  // Opened before the first view is closed, so that the box is covered without a gap. Its message
  // has to wait until both are gone.
  UIManager::OpenView(UIViewName::TrapSelectingView,
                      TrapSelectingParams{.holdTraps = {1, 3, 9}, .trapNum = 2, .selectedTraps = {1}});
  stage.Play("close OperationTipView\nwait 1");
  EXPECT_FALSE(stage.FindOpen("TipsMessageView"));
  stage.Play("close TrapSelectingView\nwait 0.5");
  EXPECT_TRUE(stage.FindOpen("TipsMessageView"));
}

TEST(CardBox, OffersNothingMoreOnceTheLevelIsWon) {
  RunStage stage;
  stage.Play("level 104\nwait-for round 1 10\nanswer off");
  CardBox::CreatePlaceCardBox(TerrainManager::Instance().GridIndex2Position({6, 7}));
  stage.Play("wait 1\ntap CardBox(Clone)/Box");
  // Press throws when the button does not appear, so this also proves that a tap opened the box
  // before the win.
  stage.Press("CardSelectingView/Root/CloseBtn");
  stage.Run(0.5);
  stage.Level().LevelEnd(true);
  stage.Play("wait 0.3\ntap CardBox(Clone)/Box\nwait 0.5");
  EXPECT_FALSE(stage.FindOpen("CardSelectingView"));
}

TEST(CardBox, ALegendaryOneIsDrawnAnewOnceAndGoesWhenItIsTurnedDown) {
  RunStage stage;
  ScriptedAds& ads = ScriptedAds::Start();
  // The item brought along puts a box into the level from the start, so none has to be earned.
  stage.Play(
      "give item 2003 1\nbring 2003\nlevel 104\nwait-for round 1 10\nanswer off\ntap CardBox(Clone)/Box");
  stage.Press("CardSelectingView/Root/CardContent/#1/Background");
  stage.Press("CardSelectingView/Root/AdBtn");
  ads.Watch();
  stage.Run(2);
  EXPECT_TRUE(LevelManager::Instance().IsPause);
  stage.Press("CardSelectingView/Root/CardContent/#1/Background");
  // The script ends with an error because the button can't be clicked a second time: one new draw
  // is all there is.
  EXPECT_THROW(stage.Play("click CardSelectingView/Root/AdBtn"), ScriptError);
  stage.Press("CardSelectingView/Root/CloseBtn");
  // The box outlasts the closed view for a while: after 2.5 seconds it is still there, after 4 it
  // is gone and the pause with it.
  stage.Run(2.5);
  EXPECT_TRUE(FindComponent<CardBox>());
  stage.Run(1.5);
  EXPECT_FALSE(FindComponent<CardBox>() || LevelManager::Instance().IsPause);
  EXPECT_TRUE(CardManager::Instance().GetHoldingCards().empty());
}

}  // namespace
}  // namespace game
