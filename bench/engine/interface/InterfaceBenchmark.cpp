/*
 * Measures four jobs of the interface: laying out a list, updating the canvas pictures, finding
 * what lies under a point, and setting and measuring a long text. The first three each build the
 * same Screen500, which resets the world and steps it once before the timing. The last makes a
 * canvas of its own with a single text.
 */
#include <benchmark/benchmark.h>

#include "engine/interface/Canvas.h"
#include "engine/interface/Layout.h"
#include "engine/interface/PointerModule.h"
#include "engine/interface/Text.h"
#include "engine/interface/Theme.h"
#include "engine/picture/CanvasPicture.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

// A screen with 500 widgets: rows with a picture, a text and a button, in a list.
struct Screen500 {
  Screen500() {
    World::Get().Reset();
    SceneObject& root = SceneObject::Create<UIRect>("Canvas");
    root.Add<HitTester>();
    root.Add<Canvas>();
    list = &Theme::AddRect(root.GetTransform(), "List");
    list->Owner().Add<VerticalLayout>();
    // A row is its sheet and two pairs of icon and name, so 1 + 2 * 2 = 5 widgets, and 100 rows
    // give the 500.
    for (int row = 0; row < 100; ++row) {
      Image& sheet = Theme::AddImage(*list, "Row", Theme::Tile(), Theme::kGroove);
      sheet.Owner().Add<HorizontalLayout>().SetSpacing(4);
      for (int cell = 0; cell < 2; ++cell) {
        Theme::AddImage(sheet.GetTransform(), "Icon", Theme::Knob(), Theme::kAccent)
            .GetRect()
            .SetSizeDelta({10, 10});
        Text& text = Theme::AddText(sheet.GetTransform(), "Name", Alignment::MiddleLeft);
        text.SetFontSize(8);
        text.SetText("Level " + std::to_string(row));
      }
    }
    World::Get().Step(0.02);
  }
  // Belongs to the world and holds only until the next reset, with which the next benchmark
  // begins.
  UIRect* list;
};

void RebuildLayout(benchmark::State& state) {
  Screen500 screen;
  for (auto _ : state) screen.list->RebuildLayout();
}
BENCHMARK(RebuildLayout)->Unit(benchmark::kMicrosecond);

void PaintWidgets(benchmark::State& state) {
  Screen500 screen;
  // Takes the first painting of the new widgets out of the measure; in the loop nothing has
  // changed since the last update.
  CanvasPicture::UpdateAll();
  for (auto _ : state) CanvasPicture::UpdateAll();
}
BENCHMARK(PaintWidgets)->Unit(benchmark::kMicrosecond);

void HitTestWidgets(benchmark::State& state) {
  Screen500 screen;
  for (auto _ : state) benchmark::DoNotOptimize(PointerModule::HitTest({500, 500}));
}
BENCHMARK(HitTestWidgets)->Unit(benchmark::kMicrosecond);

void SetText10000(benchmark::State& state) {
  World::Get().Reset();
  SceneObject& root = SceneObject::Create<UIRect>("Canvas");
  root.Add<Canvas>();
  Text& text = Theme::AddText(root.GetTransform(), "Story", Alignment::UpperLeft);
  std::string story;
  // size() counts bytes. The tags and the Chinese characters, three bytes each in UTF-8, make the
  // letters fewer than that, so their number is reported separately.
  while (story.size() < 13000)
    story += "The thieves came at <b>night</b>, when the candy was asleep. 小偷来了。";
  text.SetText(story);
  state.counters["letters"] = text.CharacterCount();
  text.PreferredSize(800);
  for (auto _ : state) {
    story.back() = story.back() == '.' ? '!' : '.';
    text.SetText(story);
    benchmark::DoNotOptimize(text.PreferredSize(800));
  }
}
BENCHMARK(SetText10000)->Unit(benchmark::kMicrosecond);

}  // namespace
