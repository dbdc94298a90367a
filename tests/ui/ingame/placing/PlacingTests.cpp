// Cards, the trap in hand, and the menu of a trap that stands.
#include "config/GlobalSetting.h"
#include "enemies/allies/AHumanoidTrapController.h"
#include "level/LevelManager.h"
#include "level/OperatorMaskEnum.h"
#include "tests/level/RunStage.h"
#include "tests/ui/ingame/HudStage.h"
#include "traps/building/Humanoid.h"
#include "ui/ingame/ScreenMargins.h"
#include "ui/ingame/placing/TrapOperationView.h"

using namespace game;

namespace {

// kPins is the plain road trap for most tests here. With it {3, 2} is a cell that takes it and {1,
// 2} one that refuses it with "NotOnRoad"; kBoltDoor is the other way round and fits at {1, 2}.
constexpr int kPins = HudStage::kSpike;
constexpr const char *kControl = UIViewName::TrapControl, *kTrapMenu = UIViewName::TrapOperationView;

// Both the time and the way decide what a right press means to the game. 0.1 seconds without
// movement is a click, which withdraws the trap in hand; 0.5 seconds, or 0.1 seconds with 60
// pixels of movement, must leave it there.
void HoldRight(HudStage& stage, float seconds, Vec2 way = {}) {
  Input::SetButton(1, true);
  // The press gets a frame of its own, so that the pointer travels with the button already down.
  stage.Step();
  stage.Point(Input::PointerPosition() + way);
  stage.Run(seconds);
  Input::SetButton(1, false);
  stage.Run(0.1);
}

// Opens the menu directly instead of tapping the map, so the caller alone decides which traps
// count as lying under the tap. The short run lets the view settle before its parts are read or
// clicked.
void OpenMenuOf(HudStage& stage, std::vector<Ref<TrapBase>> traps) {
  UIManager::OpenView(kTrapMenu, TrapOperationView::Params{.trapList = std::move(traps)});
  stage.Run(0.2);
}

}  // namespace

TEST(Placing, ACardIsDraggedOntoTheRoadAndPaidFor) {
  HudStage stage;
  stage.OpenHud();
  // Exactly the price, so the purchase must leave 0 coins, and the card must then refuse the click
  // at the end of the test.
  stage.Level().SetCoins(stage.Traps().GetTrapPrice(kPins));
  stage.Drag(stage.OnCard(kPins), stage.On({3, 2}));
  ASSERT_TRUE(stage.InHand());
  // Time runs at the configured TimeScale while a trap is in hand and goes back to 1 with the
  // confirmation, which is why the factor is read before and after it.
  EXPECT_EQ(TimeManager::Instance().ScaleFactor(), GlobalSetting::Get().TimeScale);

  stage.Click(kControl, "Button-Confirm");
  ASSERT_EQ(stage.Traps().GetInGameTraps().size(), 1u);
  EXPECT_EQ(stage.CellOf(*stage.Traps().GetInGameTraps()[0]), (Int2{3, 2}));
  EXPECT_EQ(stage.Level().Coins(), 0);
  EXPECT_EQ(TimeManager::Instance().ScaleFactor(), 1);
  EXPECT_FALSE(stage.InHand());

  stage.Click(stage.OnCard(kPins));
  EXPECT_FALSE(stage.InHand()) << "the card is too dear now";
}

// Confirm is tried against two refusals in turn. The first is a wrong cell with enough coins, the
// second a good cell with too few; neither may place the trap, take coins or empty the hand.
TEST(Placing, ATrapStaysInHandWhereItDoesNotFitOrIsTooDear) {
  HudStage stage;
  stage.OpenHud();
  stage.Drag(stage.OnCard(kPins), stage.On({1, 2}));
  EXPECT_EQ(stage.TextOf(kControl, "PlaceInfo/Text (TMP)"), I18NVM::TextOf("NotOnRoad"));
  stage.Click(kControl, "Button-Confirm");
  EXPECT_EQ(stage.Level().Coins(), 500);

  stage.Click(stage.On({3, 5}));
  ASSERT_TRUE(stage.InHand());
  EXPECT_EQ(stage.CellOf(*stage.InHand()), (Int2{3, 5}));
  EXPECT_FALSE(stage.Part(kControl, "PlaceInfo").IsActive());
  // The coins are taken away only now, because a card that is too dear gives no trap at all and
  // there would be nothing in hand to confirm.
  stage.Level().SetCoins(1);
  stage.Click(kControl, "Button-Confirm");
  EXPECT_TRUE(stage.InHand());
  EXPECT_TRUE(stage.Traps().GetInGameTraps().empty());
}

TEST(Placing, TheReasonWhyATrapDoesNotFitIsSeenAndLeavesTheCountersFree) {
  HudStage stage;
  stage.OpenHud();
  Transform& eye = Camera::Main()->GetTransform();
  // Shifting the camera back along the world's forward axis moves the map up on the screen,
  // towards the counters that the text must not cover.
  eye.SetPosition(eye.Position() - Vec3::Forward() * 3);
  // Which cell is higher on the screen is measured, not assumed. The assertion on the reason then
  // demands that this cell is one that refuses the trap, as {1, 2} does.
  const Vec2 above = stage.On({1, 2}), below = stage.On({3, 2});
  stage.Drag(stage.OnCard(kPins), above.y > below.y ? above : below);
  const UIRect& reason = *stage.Part(kControl, "PlaceInfo").Get<UIRect>();
  ASSERT_TRUE(reason.Owner().IsActive());
  const Rect text = reason.LocalRect();
  constexpr float kCounters = 950;
  // Screen heights grow upwards, so the middle of the rectangle's top edge, y + height, is the
  // point that comes closest to the counters.
  EXPECT_LE(Canvas::LocalToScreen(reason, {text.Center().x, text.y + text.height}).y, kCounters);
}

// A clicked card puts its trap at a place the player has not picked, so no reason is shown there
// even if it does not fit. The next click on the map picks the cell, and from then on the buttons
// are shown and the reason follows CheckValid. No round empties the hand, so each later one clicks
// its card with the previous trap still held.
TEST(Placing, AClickedCardsTrapGoesWhereTheNextClickIsAndIsOnlyThenReproached) {
  HudStage stage;
  stage.OpenHud();
  for (const auto& [card, fits] : {std::pair{kPins, true}, {HudStage::kBoltDoor, false}}) {
    for (const char* button : {"Button-Cancel", "Button-Confirm"}) {
      SCOPED_TRACE(Format("{0} {1}", card, button));
      stage.Click(stage.OnCard(card));
      ASSERT_TRUE(stage.InHand());
      // Guards the premise: the bolt door has to begin where it does not fit, or the hidden reason
      // on the next line would prove nothing.
      ASSERT_EQ(stage.InHand()->CheckValid() == PlaceValidType::Success, fits);
      EXPECT_FALSE(stage.Part(kControl, "PlaceInfo").IsActive());
      const Int2 chance = stage.CellOf(*stage.InHand());
      stage.Click(kControl, button);  // which would lie there, and reaches the map
      ASSERT_TRUE(stage.InHand());
      // The click at the button's place has moved the trap, so it went through to the map and
      // neither cancelled nor confirmed anything.
      EXPECT_NE(stage.CellOf(*stage.InHand()), chance);
      EXPECT_TRUE(stage.Part(kControl, button).IsActive());
      EXPECT_EQ(stage.Part(kControl, "PlaceInfo").IsActive(),
                stage.InHand()->CheckValid() != PlaceValidType::Success);
    }
  }
}

TEST(Placing, AClickedCardsTrapGoesAlongWithThePointerAndHidesOnlyTheFramesBelowIt) {
  HudStage stage;
  stage.OpenHud();
  stage.Click(stage.OnCard(HudStage::kBoltDoor));
  const Transform& frames = *stage.Terrain().Root_Terrain->Find("Root_TerrainSign_Replace");
  // The cells are visited in this order so that the frame is seen, hidden under the trap at {1,
  // 2}, and then seen again at {2, 3}, which shows that it is given back once the trap has moved
  // on.
  for (const auto& [cell, areSeen] : {std::pair(Int2{2, 1}, true), {{1, 2}, false}, {{2, 3}, true}}) {
    stage.Point(stage.On(cell));
    EXPECT_EQ(stage.CellOf(*stage.InHand()), cell);
    EXPECT_EQ(frames.Child(0)->Owner().IsActive(), areSeen) << cell.x;
    EXPECT_FALSE(stage.Part(kControl, "Button-Confirm").IsActive());
  }
  // A drag here does not pick a cell for a trap that merely follows the pointer, so the confirm
  // button must stay hidden.
  stage.Drag(stage.On({2, 1}), stage.On({2, 3}));  // which is for the map
  EXPECT_FALSE(stage.Part(kControl, "Button-Confirm").IsActive());

  // The first Return finds no chosen cell and places nothing. The click on {1, 2} at the end of
  // that round chooses one, so the second Return places the trap and the count becomes 1. The hand
  // is empty by then, hence the check before clicking.
  for (const size_t placed : {0, 1}) {  // by the key too, but only where the player has chosen
    Input::SetKey(Key::Return, true);
    stage.Run(0.1);
    Input::SetKey(Key::Return, false);
    EXPECT_EQ(stage.Traps().GetInGameTraps().size(), placed);
    if (stage.InHand()) stage.Click(stage.On({1, 2}));
  }
}

TEST(Placing, TheMapStaysWhereItIsAndTheCardsStayFree) {
  RunStage stage;
  stage.Play("level 104\nwait 1");
  const Vec3 eye = Camera::Main()->GetTransform().Position();
  // The rows are eleven apart, so buttons that simply kept their distance to the trap would travel
  // far across the screen. They have to stay between the lower and the upper bar while the camera
  // does not move.
  for (const int row : {0, 11}) {
    stage.Play(Format("drag-card 1 {0} 2\nwait 1", row));
    EXPECT_LT(Distance(eye, Camera::Main()->GetTransform().Position()), 0.001f) << row;
    const IUIView& ring = *stage.FindOpen(kControl);
    for (const char* name : {"Button-Confirm", "Button-RotateLeft"}) {
      const UIRect& button = *ring.GetTransform().Find(name)->GetComponent<UIRect>();
      const float height = Canvas::LocalToScreen(button, button.LocalRect().Center()).y;
      EXPECT_TRUE(height > kLowerBar && height < 1080 - kUpperBar) << name << " " << row;
    }
    // Puts the trap away, so that the next row starts with an empty hand.
    stage.Play("key Escape");
  }
}

// The trap fits from the start, so it already faces the one free side. A turn in either direction
// has to pass over the blocked sides and end at forward z = -1 again; the second round's
// CheckValid also covers the state after the first turn.
TEST(Placing, AWallTrapTurnsToItsOnlyFreeSide) {
  HudStage stage;
  stage.OpenHud();
  stage.Drag(stage.OnCard(HudStage::kBoltDoor), stage.On({1, 2}));
  ASSERT_TRUE(stage.InHand());
  for (const char* button : {"Button-RotateLeft", "Button-RotateRight"}) {
    EXPECT_EQ(stage.InHand()->CheckValid(), PlaceValidType::Success);
    stage.Click(kControl, button);
    EXPECT_NEAR(stage.InHand()->GetTransform().Forward().z, -1, 0.001);
  }
}

// The warning and the "Blocked" mark must agree with each other at each turn. The board at {3, 3}
// is blocked only when it faces towards negative z; the two others, at {1, 2}, are blocked
// whenever they do not face that way.
TEST(Placing, ATrapThatWouldPushNobodySaysSoAndMayStandThereAllTheSame) {
  constexpr int kCannon = 21, kStraw = 39;
  HudStage stage;
  stage.OpenHud({.trapIDs = {HudStage::kBoard, kCannon, kStraw}});
  for (const int card : {HudStage::kBoard, kCannon, kStraw}) {
    SCOPED_TRACE(card);
    const bool isOnRoad = card == HudStage::kBoard;
    stage.Drag(stage.OnCard(card), stage.On(isOnRoad ? Int2{3, 3} : Int2{1, 2}));
    ASSERT_TRUE(stage.InHand());
    // The expected state is worked out from the current facing before each click, so the loop does
    // not depend on the direction in which a turn goes.
    for (int turns = 0; turns < 4; ++turns) {
      // By the lowest wall; the others stand in a wall above the road.
      const bool isBlocked = (stage.InHand()->Facing().z < -0.5f) == isOnRoad;
      EXPECT_EQ(stage.Part(kControl, "PlaceInfo").IsActive(), isBlocked);
      EXPECT_EQ(stage.Part(kControl, "Background/Blocked").IsActive(), isBlocked);
      stage.Click(kControl, "Button-RotateLeft");
    }
    // Empties the hand, and the run gives the cards time to come back before the next one is
    // dragged.
    stage.Click(kControl, "Button-Cancel");
    stage.Run(0.3);
  }
}

TEST(Placing, AClickedBombBeginsOnTheThievesWay) {
  RunStage stage;
  stage.Play("level 104\nwait 1");
  // Asks the panel for the trap by its ID, without a card to click, and moves no pointer
  // afterwards. The cell that is checked is therefore the one the game picked itself.
  GamingPanel::Opened()->CreateTrap(80, false);
  const TrapBase& bomb = *HudStage::InHand();
  EXPECT_TRUE(TerrainManager::Instance().GetTileAt(bomb.GetTransform().Position())->IsRoad());
}

// Whoever asks for a trap has to hear its end exactly once. Comparing the whole list with {false}
// catches a missing call, a second call and a wrong answer together. Each way gets a fresh stage,
// since the last one hides the panel for good.
TEST(Placing, EveryWayOutWithdrawsTheTrapOnce) {
  const std::pair<const char*, std::function<void(HudStage&)>> ways[] = {
      {"button", [](HudStage& stage) { stage.Click(kControl, "Button-Cancel"); }},
      {"back key", [](HudStage& stage) { stage.PressKey(Key::Escape); }},
      {"right click", [](HudStage& stage) { HoldRight(stage, 0.1f); }},
      {"another trap", [](HudStage&) { GamingPanel::Opened()->CreateTrap(HudStage::kBoard, false); }},
      {"the panel hides", [](HudStage&) { LevelManager::Instance().HideHudForGood(); }},
  };
  for (const auto& [name, leave] : ways) {
    SCOPED_TRACE(name);
    HudStage stage;
    GamingPanel& hud = stage.OpenHud();
    std::vector<bool> told;
    // The event is sent by hand because a click on a card offers no place for the test's own
    // callback.
    EventManager_::Instance().DispatchEvent(
        TrapEvent::CreateTrap{.ID = kPins, .OnPlaceCompleted = [&](bool isDone) { told.push_back(isDone); }});
    // A Ref turns false when its object is destroyed, so it can still be asked about the trap
    // after the way out, even when another trap has taken its place in hand.
    const Ref<TrapBase> trap = stage.InHand();
    EXPECT_TRUE(hud.IsHide());
    stage.Run(0.1);
    leave(stage);
    stage.Run(0.5);
    EXPECT_FALSE(trap);
    EXPECT_EQ(told, std::vector{false});
    // Hidden and inactive are two different states of the panel. It counts as hidden while a trap
    // is in hand, yet its object stays active, except after HideHudForGood.
    EXPECT_EQ(hud.Owner().IsActive(), name != std::string("the panel hides"));
  }
}

// The counterpart to the right click that withdraws a trap: presses that are too long, that move,
// or that belong to two fingers must not count as one.
TEST(Placing, TurningAndZoomingLeaveTheTrapInHand) {
  const std::pair<const char*, std::function<void(HudStage&)>> hands[] = {
      {"long press", [](HudStage& stage) { HoldRight(stage, 0.5f); }},
      {"drag",
       [](HudStage& stage) {
         HoldRight(stage, 0.1f, {60, 0});
       }},
      {"second finger",
       [](HudStage& stage) {
         for (const bool isDown : {true, false}) {
           // Finger 1 lies at x = 700 and finger 2 at x = 900. Both go down together and are
           // lifted together 0.1 seconds later, without moving.
           for (const int finger : {1, 2}) Input::SetTouch(finger, {500.0f + 200 * finger, 600}, isDown);
           stage.Run(0.1);
         }
       }},
  };
  for (const auto& [name, move] : hands) {
    HudStage stage;
    stage.OpenHud();
    stage.Drag(stage.OnCard(kPins), stage.On({3, 2}));
    move(stage);
    EXPECT_TRUE(stage.InHand()) << name;
  }

  HudStage stage;
  stage.OpenHud();
  // The right button goes down before there is a trap. Its release, after the key has brought one,
  // must not be taken for a click that withdraws it.
  Input::SetButton(1, true);
  stage.Step();
  stage.PressKey(Key::Digit1);
  Input::SetButton(1, false);
  stage.Run(0.1);
  EXPECT_TRUE(stage.InHand()) << "taken meanwhile";
}

TEST(Placing, ATrapThatIsLetGoBesideTheMapOrOnTheBarsIsGone) {
  HudStage stage;
  stage.OpenHud();
  // The places of the cards are read first, since the panel counts as hidden once a trap is in
  // hand.
  const Vec2 card = stage.OnCard(kPins), next = stage.OnCard(HudStage::kBoard);
  Transform& eye = Camera::Main()->GetTransform();
  // A lower camera makes the map larger on the screen. The place beside the map is tried from a
  // height of 9, the three on the bars (a card, the gap between two cards, the lowest edge) from
  // 4.
  for (const auto& [place, height] :
       {std::pair{Vec2{100, 600}, 9}, {next, 4}, {(card + next) / 2, 4}, {{card.x, 3}, 4}}) {
    eye.SetPosition(stage.Place({2, 3}) + Vec3::Up() * static_cast<float>(height));
    stage.Press(card);
    // The trap is first led over the map, so that it exists and has a tile before it is taken to a
    // place where it must lose it.
    stage.Point(stage.On({2, 3}));
    EXPECT_TRUE(stage.InHand());
    stage.Point(place);
    // While it is still held, the trap already has to leave the map. Otherwise the player would
    // see it on a tile and expect it to stay there on release.
    EXPECT_FALSE(stage.Terrain().GetTileAt(stage.InHand()->GetTransform().Position())) << "seems to stay";
    stage.Release();
    stage.Run(0.1);
    EXPECT_FALSE(stage.Open(kControl)) << place.x << ", " << place.y;
    // Searches for the component anywhere, so a trap that was only hidden or dropped from the hand
    // would be found too.
    EXPECT_FALSE(FindComponent<TrapBase>());
  }

  stage.Drag(card, stage.On({2, 3}));
  ASSERT_TRUE(stage.InHand());
  // The trap was already let go on the map and waited for its confirmation. Dragging it from its
  // cell onto a card takes it up again and has to end the same way.
  stage.Drag(stage.On({2, 3}), next);
  EXPECT_FALSE(stage.InHand()) << "taken up again";
}

TEST(Placing, ATrapThatComesBackFromTheBarsIsWhereItIsLetGo) {
  HudStage stage;
  stage.OpenHud();
  stage.Drag(stage.OnCard(kPins), stage.On({2, 3}));
  stage.Press(stage.On({2, 3}));
  stage.Point(stage.OnCard(HudStage::kBoard));
  EXPECT_FALSE(stage.Terrain().GetTileAt(stage.InHand()->GetTransform().Position()));
  // No frame runs between this move and the release. The trap still has its place off the map from
  // the frame before, so the release has to use the pointer's place of that moment to reach {3,
  // 4}.
  Input::MovePointer(stage.On({3, 4}));
  stage.Release();  // in the same frame
  ASSERT_TRUE(stage.InHand());
  EXPECT_EQ(stage.CellOf(*stage.InHand()), (Int2{3, 4}));
}

// A trap that already stands is not destroyed by a release on the bars, as a new one is. Its move
// is undone instead: cell, direction and IsMoving go back, and the coins stay at the 500 they
// began with.
TEST(Placing, ATrapThatIsMovedOntoTheBarsStandsWhereItStood) {
  HudStage stage;
  stage.OpenHud();
  TrapBase& board = stage.Put(HudStage::kBoard, {2, 2}, HudStage::kRight);
  OpenMenuOf(stage, {&board});
  stage.Click(kTrapMenu, "Button-Move");
  stage.Run(0.2);
  // Both the direction and the cell are changed before the move is given up, so that the checks at
  // the end can tell a full return from a partial one.
  stage.Click(kControl, "Button-RotateLeft");
  EXPECT_LT(board.GetTransform().Forward().x, 0.5f);
  stage.Drag(stage.On({2, 2}), stage.On({3, 3}));
  EXPECT_EQ(stage.CellOf(board), (Int2{3, 3}));
  stage.Drag(stage.On({3, 3}), stage.OnCard(kPins));
  EXPECT_FALSE(stage.InHand());
  EXPECT_FALSE(board.IsMoving);
  EXPECT_EQ(stage.CellOf(board), (Int2{2, 2}));
  EXPECT_GT(board.GetTransform().Forward().x, 0.9f);
  EXPECT_EQ(stage.Level().Coins(), 500);
}

// The keys follow the order of the cards: Digit1 is the banned pins, Digit2 the board. A hold of
// 0.7 seconds opens the explanation in place of a click, so releasing it closes the view and gives
// no trap, while dragging off the card closes it and takes the trap.
TEST(TrapCards, AnswerToKeysAndExplainThemselvesWhenHeld) {
  HudStage stage;
  stage.OpenHud({.trapIDs = {kPins, HudStage::kBoard}, .bannedTraps = {kPins}});
  stage.PressKey(Key::Digit1);
  EXPECT_FALSE(stage.InHand()) << "banned";

  stage.Press(stage.OnCard(HudStage::kBoard));
  stage.Run(0.7);
  ASSERT_TRUE(stage.Open(UIViewName::TrapInfoView));
  EXPECT_EQ(stage.TextOf(UIViewName::TrapInfoView, "Background/Top/LevelQuality/LevelText"), "1");
  stage.Release();
  EXPECT_FALSE(stage.Open(UIViewName::TrapInfoView));
  EXPECT_FALSE(stage.InHand());

  stage.Press(stage.OnCard(HudStage::kBoard));
  stage.Run(0.7);
  stage.Point({100, 300});
  stage.Step();
  EXPECT_FALSE(stage.Open(UIViewName::TrapInfoView));
  EXPECT_TRUE(stage.InHand()) << "dragged off after reading";
  stage.Release();
  stage.Run(0.1);

  stage.PressKey(Key::Digit2);
  ASSERT_TRUE(stage.InHand());
  EXPECT_EQ(stage.InHand()->ID(), HudStage::kBoard);
}

// The release falls into a time when the card cannot be paid for. The card has to forget the press
// all the same, or a mere pointer movement would drag out a trap once the coins are back.
TEST(TrapCards, StartNoDragAfterAPressThatEndedWhileTheyWereTooDear) {
  HudStage stage;
  stage.OpenHud();
  stage.Press(stage.OnCard(kPins));
  stage.Level().SetCoins(0);
  // Lets the card notice the missing coins before the button is released; without frames in
  // between it would see only an ordinary click.
  stage.Run(0.06);
  stage.Release();
  stage.Level().SetCoins(500);
  stage.Run(0.06);
  stage.Point(stage.On({2, 2}));
  EXPECT_FALSE(stage.InHand());
}

TEST(TrapCards, GiveNothingWhenTheWindowIsLeftWhileTheyArePressed) {
  HudStage stage;
  stage.OpenHud();
  stage.Press(stage.OnCard(kPins));
  // Ends the press from outside and not by a release over the card. It must count neither as a
  // click, checked first, nor as a press that a later movement could turn into a drag.
  Input::LetGo();
  stage.Run(0.06);
  EXPECT_FALSE(stage.InHand());
  stage.Point(stage.On({2, 2}));
  EXPECT_FALSE(stage.InHand());
}

TEST(TrapMenu, UpgradesMovesAndSells) {
  HudStage stage;
  stage.OpenHud();
  // This changes the values of the upgraded trap, whose ID is the old one plus 100, because that
  // is the trap to be moved straight after the upgrade.
  stage.Values(kPins + 100).ReplaceCD = 0;
  OpenMenuOf(stage, {&stage.Put(kPins, {2, 2})});
  const int price = std::stoi(stage.TextOf(kTrapMenu, "Button-Upgrade/PriceTag/Text (TMP)-Price"));
  // One coin too few: this click must change nothing and leave the menu open, since the second
  // click needs the same button. With the exact price the upgrade leaves 0 coins.
  stage.Level().SetCoins(price - 1);
  stage.Click(kTrapMenu, "Button-Upgrade");
  stage.Level().SetCoins(price);
  stage.Click(kTrapMenu, "Button-Upgrade");
  stage.Run(0.5);
  TrapBase& trap = *stage.Traps().GetInGameTraps().at(0);
  EXPECT_EQ(trap.ID(), kPins + 100);
  EXPECT_EQ(stage.Level().Coins(), 0);

  OpenMenuOf(stage, {&trap});
  stage.Click(kTrapMenu, "Button-Move");
  stage.Run(0.2);
  stage.Drag(stage.On({2, 2}), stage.On({3, 4}));
  // The upgrade has used up the coins, so this confirmation succeeds with 0 of them; moving a
  // standing trap costs nothing.
  stage.Click(kControl, "Button-Confirm");
  EXPECT_EQ(stage.CellOf(trap), (Int2{3, 4}));
  EXPECT_FALSE(trap.IsMoving);

  OpenMenuOf(stage, {&trap});
  // Read before the sale, as the trap leaves the list with it. The coins were at 0, so afterwards
  // they must equal the refund alone.
  const int refund = stage.Traps().GetTrapSellPrice(trap);
  stage.Click(kTrapMenu, "Button-Sell");
  EXPECT_EQ(stage.Level().Coins(), refund);
  EXPECT_TRUE(stage.Traps().GetInGameTraps().empty());
}

TEST(TrapMenu, OpensWhereASoldierIsAndNotWhereHeSetOut) {
  constexpr int kKnight = 36;
  HudStage stage;
  stage.flags.insert(LevelLogicAttribute::TrapControlEnable);
  // Looks up the first trap and its unit anew at each call. The unit is missing for a while after
  // Put and is waited for again after the upgrade, so a kept pointer would not do.
  const auto soldier = [&] { return stage.Traps().GetInGameTraps().at(0)->As<Humanoid>()->Unit(); };
  stage.Put(kKnight, {2, 1});
  ASSERT_TRUE(stage.RunUntil(soldier, 1));
  // Takes the soldier away from {2, 1}, where his trap was put, so that the two clicks can tell
  // which of the places opens the menu.
  soldier()->GetTransform().SetPosition(stage.Place({3, 4}));
  stage.Step();
  stage.Click(stage.On({2, 1}));
  EXPECT_FALSE(stage.Open(kTrapMenu));
  stage.Click(stage.On({3, 4}));
  stage.Run(0.2);
  ASSERT_TRUE(stage.Open(kTrapMenu));

  // Carried over the lawn just then, he is put down where he was taken from.
  soldier()->Drag();
  soldier()->GetTransform().SetPosition(stage.Place({4, 4}) + Vec3::Up() * 2);
  ASSERT_TRUE(stage.Traps().GetInGameTraps().at(0)->Upgrade(0));
  ASSERT_TRUE(stage.RunUntil(soldier, 1));
  stage.Run(0.5);
  EXPECT_EQ(stage.TrapStage::CellOf(*soldier()), (Int2{3, 4}));
}

// The two masks work in opposite senses. The level's mask holds what is allowed, so leaving out
// sell hides that button; the trap's own mask holds what is withheld, so Move hides the move
// button. Upgrade is touched by neither and stays.
TEST(TrapMenu, OffersWhatBothTheLevelAndTheTrapAllow) {
  HudStage stage;
  TrapBase& trap = stage.Put(kPins, {2, 2});
  LevelManager::Instance().TrapOperatorMask = ~static_cast<int>(OperatorMaskEnum::sell);
  trap.OperationMask = TrapOperation::Move;
  OpenMenuOf(stage, {&trap});
  EXPECT_TRUE(stage.Part(kTrapMenu, "Button-Upgrade").IsActive());
  for (const char* button : {"Button-Sell", "Button-Move", "Button-AutoAttack"})
    EXPECT_FALSE(stage.Part(kTrapMenu, button).IsActive()) << button;
  EXPECT_TRUE(stage.Part(kTrapMenu, "Ring").IsActive());
  // Changed while the menu is open, so the buttons and the ring have to follow the level's mask
  // and not just the state at opening.
  LevelManager::Instance().TrapOperatorMask = 0;
  stage.Run(0.1);
  EXPECT_FALSE(stage.Part(kTrapMenu, "Ring").IsActive()) << "there is nothing around it";
}

TEST(TrapMenu, KeepsItsButtonsInOrderBelowTheCounters) {
  HudStage stage;
  TrapBase& trap = stage.Put(kPins, {2, 2});
  // Shifts the camera on from where it is, opens the menu again and returns the screen places of
  // its three buttons. Called with 0 and then with 3, it gives the usual places and those for a
  // trap higher up.
  const auto places = [&](float down) {
    Transform& eye = Camera::Main()->GetTransform();
    eye.SetPosition(eye.Position() - Vec3::Forward() * down);
    OpenMenuOf(stage, {&trap});
    std::vector<Vec2> found;
    for (const char* button : {"Button-Upgrade", "Button-Sell", "Button-Move"})
      found.push_back(stage.On(stage.Part(kTrapMenu, button)));
    return found;
  };
  const std::vector<Vec2> usual = places(0), high = places(3);
  EXPECT_GT(high[0].y, usual[0].y);
  EXPECT_LT(high[0].y, 1080 - kUpperBar);
  // The buttons may be pushed down from the upper bar only together: their offsets from the first
  // one must stay the same to within a pixel.
  for (const size_t i : {1, 2}) EXPECT_LT(Distance(high[i] - high[0], usual[i] - usual[0]), 1);
}

// The price rises with the traps of the same kind that already stand. The first pins have no
// reason to show, the second have one, and so has the card for the next pins; the board has none
// standing and shows none.
TEST(TrapMenu, SaysWhyItsTrapOrTheNextOneIsDearer) {
  constexpr const char* kReason = "Background/WhyDearer";
  HudStage stage;
  stage.OpenHud();
  TrapBase &first = stage.Put(kPins, {2, 1}), &second = stage.Put(kPins, {2, 2});
  for (TrapBase* trap : {&first, &second}) {
    OpenMenuOf(stage, {trap});
    EXPECT_EQ(stage.Part(UIViewName::TrapUpgradeInfoView, kReason).IsActive(), trap == &second);
  }
  for (const int card : {kPins, HudStage::kBoard}) {
    stage.Press(stage.OnCard(card));
    stage.Run(0.7);
    EXPECT_EQ(stage.Part(UIViewName::TrapInfoView, kReason).IsActive(), card == kPins);
    stage.Release();
    stage.Run(0.3);
  }
}

TEST(TrapMenu, TellsWhatCardsDoToTheDamage) {
  HudStage stage;
  stage.OpenHud();
  // A bonus of 0.2 has to appear as " +20%", with the leading space as part of the text. All texts
  // of the view are searched, so the test does not depend on where the number stands.
  stage.Traps().GlobalDamageBuff.Set(0.2f, -1, "Card");
  OpenMenuOf(stage, {&stage.Put(kPins, {2, 1})});
  const auto texts = stage.Open(UIViewName::TrapUpgradeInfoView)->Owner().GetAllInChildren<Text>();
  EXPECT_TRUE(std::ranges::any_of(texts, [](const Text* text) { return text->GetText() == " +20%"; }));
}

// The circle belongs to the open menu. It has to go when the menu is closed, and also when a click
// on a card takes another trap in hand while the menu is still open.
TEST(TrapMenu, ShowsHowFarItsTrapReaches) {
  constexpr int kSpinningTop = 14;
  HudStage stage;
  OpenMenuOf(stage, {&stage.Put(kSpinningTop, {2, 2})});
  EXPECT_TRUE(FindObject("CircleAttackArea(Clone)"));
  UIManager::CloseView(kTrapMenu);
  stage.Run(0.5);
  EXPECT_FALSE(FindObject("CircleAttackArea(Clone)"));

  stage.OpenHud();
  stage.Level().SetCoins(1000);
  OpenMenuOf(stage, {stage.Traps().GetInGameTraps().at(0)});
  stage.Click(stage.OnCard(HudStage::kBoard));
  ASSERT_TRUE(stage.InHand());
  EXPECT_FALSE(FindObject("CircleAttackArea(Clone)")) << "another trap is in hand";
}

// The same list opened again takes the next trap and starts over after the last: turns 0, 1, 2, 0.
// A different list starts at its own first entry, here traps[1], even though its traps were
// offered before.
TEST(TrapMenu, TakesTrapsThatOverlapInTurn) {
  HudStage stage;
  const std::vector<Ref<TrapBase>> traps{&stage.Put(kPins, {2, 1}), &stage.Put(kPins, {2, 2}),
                                         &stage.Put(kPins, {2, 3})};
  for (const size_t turn : {0, 1, 2, 0}) {
    OpenMenuOf(stage, traps);
    EXPECT_EQ(stage.Open(kTrapMenu)->GetComponent<TrapOperationVM>()->CurrTrap, traps[turn]);
  }
  OpenMenuOf(stage, {traps[1], traps[0]});
  EXPECT_EQ(stage.Open(kTrapMenu)->GetComponent<TrapOperationVM>()->CurrTrap, traps[1])
      << "a tap elsewhere begins anew";
}
