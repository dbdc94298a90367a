/*
 * Checks where rectangles end up when anchors, parents, layouts or templates place them, by exact
 * numbers. Widgets are put on a Stage, something is changed, and sizes are mostly asked for at
 * once, without a frame in between, so a layout has to be up to date when it is read. Where a test
 * calls RebuildLayout, it does so before it reads the places of children.
 */
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/Image.h"
#include "engine/interface/Layout.h"
#include "tests/engine/interface/Stage.h"

using namespace engine;

namespace {
Vec2 Center(const Graphic& graphic) {  // from the parent's upper left corner
  const UIRect& rect = graphic.GetRect();
  const Rect frame = rect.ParentRect()->LocalRect(), own = rect.LocalRect();
  // Local places have y upwards, the result has it downwards from the top edge. In a row of 400 ×
  // 100 around its middle, a child at (-50, 0) gives -50 + 200 = 150 and 50 - 0 = 50.
  const Vec2 middle = rect.LocalPosition().XY() + own.Center();
  return {middle.x - frame.x, frame.y + frame.height - middle.y};
}
}  // namespace

TEST(UIRect, FollowsItsAnchors) {
  Stage stage;
  UIRect& frame = stage.Add<Image>("frame", {400, 200}).GetRect();
  UIRect& inner = stage.Add<Image>("inner", {100, 50}, {-10, 0}, &frame).GetRect();
  inner.SetAnchors({1, 0.5f});
  inner.SetPivot({1, 0.5f});
  // The right edge of the frame is at 200, less the offset of 10. At a width of 600 it becomes
  // 290.
  EXPECT_EQ(inner.LocalPosition(), Vec3(190, 0));
  frame.SetSize({600, 300});
  EXPECT_EQ(inner.LocalPosition(), Vec3(290, 0));
  inner.Stretch(10, 20, 30, 40);
  // The margins are left, bottom, right and top: 600 - 10 - 30 = 560 and 300 - 20 - 40 = 240.
  EXPECT_EQ(inner.Size(), Vec2(560, 240));
  EXPECT_EQ(inner.Corners()[0], Vec3(960 - 300 + 10, 540 - 150 + 20));
  inner.SetSize({100, 100});
  inner.SetPosition({960, 540, 0});
  EXPECT_EQ(inner.Size(), Vec2(100, 100));
  frame.SetSize({400, 400});
  // The anchors still span the frame, so the size was kept as a difference: 100 - 600 = -500 and
  // 100 - 300 = -200. In 400 × 400 that makes -100 and 200; a size doesn't stop at zero.
  EXPECT_EQ(inner.Size(), Vec2(-100, 200));
}

TEST(UIRect, KeepsItsSizeInCopies) {
  Stage stage;
  UIRect& frame = stage.Add<Image>("frame", {400, 200}).GetRect();
  stage.Add<Image>("inner", {100, 50}, {}, &frame).GetRect().Stretch(10, 10, 10, 10);
  frame.Owner().SetActive(false);
  const SceneObject& copy = Copy(frame.Owner());
  // The original is switched off before it is copied, and its size must still be 400 - 20 by 200 -
  // 20.
  EXPECT_EQ(static_cast<UIRect*>(copy.GetTransform().Child(0))->Size(), Vec2(380, 180));
}

TEST(Layout, IsFinalWhenAsked) {
  Stage stage;
  auto& list = stage.Add<VerticalLayout>("list", {300, 100});
  list.SetPadding({10, 20, 5, 15});
  list.SetSpacing(10);
  list.Owner().Add<SizeFitter>().SetVerticalFit(SizeFitter::Fit::Preferred);
  auto& first = stage.Add<Image>("first", {100, 40}, {}, &list.GetTransform());
  auto& second = stage.Add<Image>("second", {100, 60}, {}, &list.GetTransform());
  UIRect& rect = static_cast<UIRect&>(list.GetTransform());
  EXPECT_EQ(rect.Size(), Vec2(300, 5 + 40 + 10 + 60 + 15));
  EXPECT_EQ(Center(second), Vec2(60, 5 + 40 + 10 + 30));

  first.Owner().SetActive(false);
  // A child that is switched off takes its gap along: 5 + 60 + 15.
  EXPECT_EQ(rect.Size().y, 80);
  first.Owner().SetActive(true);
  second.GetTransform().SetAsFirstSibling();
  rect.RebuildLayout();
  EXPECT_EQ(first.GetTransform().LocalPosition().y, 65 - 5 - 60 - 10 - 20);

  first.Owner().Add<LayoutElement>().SetPreferredHeight(90);
  EXPECT_EQ(rect.Size().y, 180);
  list.Owner().Add<LayoutElement>().SetPreferredHeight(200);
  // The list's own element outweighs the 180 that its children add up to.
  EXPECT_EQ(rect.Size().y, 200);

  // What is switched off leaves its children where they are.
  list.SetEnabled(false);
  second.GetRect().SetAnchoredPosition({1, 2});
  stage.Step();
  EXPECT_EQ(second.GetRect().AnchoredPosition(), Vec2(1, 2));
}

TEST(Layout, RowsAreAligned) {
  Stage stage;
  auto& row = stage.Add<HorizontalLayout>("row", {400, 100});
  row.SetChildAlignment(Alignment::MiddleCenter);
  auto& a = stage.Add<Image>("a", {100, 40}, {}, &row.GetTransform());
  auto& b = stage.Add<Image>("b", {100, 60}, {}, &row.GetTransform());

  EXPECT_EQ(static_cast<UIRect&>(row.GetTransform()).Size(), Vec2(400, 100));
  // The pair is 200 wide in a row of 400, which leaves 100 on either side.
  EXPECT_EQ(Center(a), Vec2(150, 50));
  EXPECT_EQ(Center(b), Vec2(250, 50));
}

TEST(Layout, GridsFillRowsAndColumns) {
  Stage stage;
  auto& grid = stage.Add<GridLayout>("grid", {330, 300});
  grid.SetSpacing({10, 20});
  std::vector<Image*> cells;
  for (int i = 0; i < 5; ++i) cells.push_back(&stage.Add<Image>("cell", {7, 7}, {}, &grid.GetTransform()));
  UIRect& rect = static_cast<UIRect&>(grid.GetTransform());
  rect.RebuildLayout();
  // Cells are 100 wide whatever the images' own size, and 3 × 100 + 2 × 10 = 320 fits into 330. So
  // the fifth cell is the second one in the second row.
  EXPECT_EQ(Center(*cells[4]), Vec2(110 + 50, 120 + 50));
  grid.SetConstraint(GridLayout::Constraint::Columns, 2);
  rect.RebuildLayout();
  EXPECT_EQ(Center(*cells[1]), Vec2(110 + 50, 50));
  EXPECT_EQ(Center(*cells[4]), Vec2(50, 240 + 50));
}

TEST(UIRect, IsPlacedByShortNamesInTemplates) {
  Stage stage;
  Assets::Write("Panel", R"(
class: ObjectTemplate
UIRect:
size: [400, 200]
children:
  Corner: {at: UpperRight, offset: [-10, -20], size: 50}
  Middle: {size: [100, 40], offset: [5, 0]}
  Inside: {fill: 20}
  Lower: {fill: {top: 100}, VerticalLayout: {padding: 3, expandsWidth: true}, children: {Line: {size: [50, 20]}}}
)");
  SceneObject& panel = Assets::Load<ObjectTemplate>("Panel")->Copy(&stage.canvas->GetTransform());
  // Gives the lower left corner, counted from the panel's middle, and then the size.
  const auto inPanel = [&](const char* name) {
    const UIRect& rect = *panel.GetTransform().Find(name)->As<UIRect>();
    const Vec2 corner = panel.GetTransform().InverseTransformPoint(rect.Corners()[0]).XY(),
               size = rect.Size();
    return std::vector{corner.x, corner.y, size.x, size.y};
  };
  // The right edge is 200 - 10 = 190 and the top 100 - 20 = 80; less the size of 50, that is 140
  // and 30.
  EXPECT_EQ(inPanel("Corner"), (std::vector<float>{140, 30, 50, 50}));
  EXPECT_EQ(inPanel("Middle"), (std::vector<float>{-45, -20, 100, 40}));
  EXPECT_EQ(inPanel("Inside"), (std::vector<float>{-180, -80, 360, 160}));
  EXPECT_EQ(inPanel("Lower"), (std::vector<float>{-200, -100, 400, 100}));
  // The padding of 3 on both sides leaves 394, and the height stays, as only the width expands.
  EXPECT_EQ(panel.GetTransform().Find("Lower/Line")->As<UIRect>()->Size(), Vec2(394, 20));
}
