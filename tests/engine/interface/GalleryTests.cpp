// One panel with every kind of widget and all languages, written as a view is: a template in few words.
#include "tests/engine/interface/Stage.h"

#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/Button.h"
#include "engine/interface/Dropdown.h"
#include "engine/interface/Image.h"
#include "engine/interface/InputField.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Toggle.h"
#include "engine/picture/FramePainter.h"
#include "engine/picture/Picture.h"
#include "engine/script/PlayScript.h"

using namespace engine;

namespace {

// kGallery and kLevel ask for these sprites as Sweets#name, so a name changed here must change
// there too. trap-12 and ingame_icon_Damage state no shape or colour, and the Sprites grid uses
// them all the same.
const char* const kSweets = R"(class: SpriteAtlas
sprites:
  lollipop: {shape: Circle, color: "#FF7E9D", lowColor: "#F2557D", line: 7, lineColor: white, shadow: 6, symbol: "❤"}
  star: {shape: Star, color: "#FFD75E", lowColor: "#FFB23E", radius: 12, shadow: 6}
  shield: {shape: Shield, color: "#74C7F2", lowColor: "#4A9EE0", line: 7, lineColor: white, shadow: 6, symbol: "★", symbolSize: 0.45}
  drop: {shape: Drop, color: "#8FE3C8", lowColor: "#4FC1A6", shadow: 6}
  trap-12:
  ingame_icon_Damage:
  Sheet: {color: "#FFFBF2", radius: 32, shadow: 16}
  Button: {size: 96, radius: 24, lip: 7}
  Tile: {size: 64, color: "#FFE9C7", radius: 16}
)";

// The test's list of widgets and its script find objects by these names, so a new name is needed
// there too. Children that share a name, such as Icon or Level, stand in lists, since a YAML
// mapping can't hold a key twice. The sizes matter as well: four cells of 116 with three gaps of
// 16 take 512 of the 520 in Sprites, so eight icons make two rows. Six levels of 96 with five gaps
// of 12 come to 636, more than the 440 of Levels, which leaves something to scroll.
const char* const kGallery = R"(class: ObjectTemplate
UIRect:
size: [1560, 900]
Image: {sprite: Sweets#Sheet, kind: Sliced}
children:
  Title:
    at: UpperLeft
    offset: [70, -50]
    size: [900, 80]
    Text: {text: "Candy <b>Keep</b>", fontSize: 60, style: Sweet, color: white}
  Languages:
    at: UpperLeft
    offset: [70, -150]
    size: [700, 290]
    Text:
      fontSize: 33
      text: |-
        糖果屋欢迎你，<color=#E0507A>小偷</color>来了！
        Keep the <color=#E0507A>thieves</color> away <sprite=0> at night.
        Береги конфеты: <color=#E0507A>воры</color> уже идут!
        ¡Cuidado! Los <color=#E0507A>ladrones</color> quieren dulces.
        歡迎光臨，保護糖果，別讓<color=#E0507A>小偷</color>得逞。
        お菓子を守って！<color=#E0507A>どろぼう</color>が来るよ。
  Play:
    at: LowerLeft
    offset: [70, 70]
    size: [300, 92]
    Button: {}
    children:
      Label:
        fill: 0
        Text: {text: Play, fontSize: 42, isBold: true, alignment: MiddleCenter}
  Shop:
    at: LowerLeft
    offset: [400, 70]
    size: [220, 92]
    Image: {sprite: Sweets#Button, kind: Sliced, color: "#9CDB7C"}
    Button: {}
    children:
      Label:
        fill: 0
        Text: {text: Shop, alignment: MiddleCenter}
  Closed:
    at: LowerLeft
    offset: [650, 70]
    size: [220, 92]
    Button: {interactable: false}
    children:
      Label:
        fill: 0
        Text: {text: Closed, alignment: MiddleCenter}
  Settings:
    at: LowerLeft
    offset: [70, 200]
    size: [800, 220]
    VerticalLayout: {spacing: 28}
    children:
      Volume:
        size: [800, 48]
        HorizontalLayout: {spacing: 24, childAlignment: MiddleLeft}
        children:
          Label: {Text: {text: Music}}
          Slider: {size: [440, 48], Slider: {value: 0.7}}
      Switches:
        size: [800, 56]
        HorizontalLayout: {spacing: 18, childAlignment: MiddleLeft}
        children:
        - Toggle: {size: [56, 56], Toggle: {isOn: true}}
          Sound: {Text: {text: Sound}}
          Gap: {size: [40, 1]}
        - Toggle: {size: [56, 56], Toggle: {}}
          Shake: {Text: {text: Vibration}}
      Fields:
        size: [800, 64]
        HorizontalLayout: {spacing: 24}
        children:
          Name:
            size: [380, 64]
            InputField: {text: Molly}
          Language:
            size: [380, 64]
            Dropdown: {options: [[English], [日本語], [Русский]]}
  Sprites:
    at: UpperRight
    offset: [-70, -70]
    size: [520, 250]
    GridLayout: {cellSize: [116, 116], spacing: [16, 16]}
    children:
    - Icon: {Image: {sprite: Sweets#lollipop}}
    - Icon: {Image: {sprite: Sweets#star}}
    - Icon: {Image: {sprite: Sweets#shield}}
    - Icon: {Image: {sprite: Sweets#drop}}
    - Icon: {Image: {sprite: Sweets#trap-12}}
    - Icon: {Image: {sprite: Sweets#ingame_icon_Damage}}
    - Icon: {Image: {sprite: Sweets#star, kind: Filled, fillFrom: Around, fillAmount: 0.7}}
    - Icon: {Image: {sprite: Sweets#lollipop, color: [1, 1, 1, 0.4]}}
  Levels:
    at: LowerRight
    offset: [-110, 70]
    size: [460, 440]
    ScrollView: {horizontal: false, verticalBar: /Bar}
    children:
      Content:
        UIRect: {anchorMin: [0, 1], anchorMax: 1, pivot: [0.5, 1], size: 0}
        VerticalLayout: {spacing: 12, expandsWidth: true}
        SizeFitter: {verticalFit: Preferred}
        children:
        - Level: {template: Level}
        - Level: {template: Level}
        - Level: {template: Level}
        - Level: {template: Level}
        - Level: {template: Level}
        - Level: {template: Level}
  Bar:
    at: LowerRight
    offset: [-70, 70]
    size: [14, 440]
    Scrollbar: {}
)";

// Used six times in Levels. It is as wide as that list, and its height of 96 decides how far the
// list can scroll.
const char* const kLevel = R"(class: ObjectTemplate
UIRect:
size: [460, 96]
Image: {sprite: Sweets#Tile, kind: Sliced}
children:
  Name:
    fill: {left: 24, right: 24}
    Text: {text: "Candy store <size=24><color=#A08070>3 waves</color></size>", alignment: MiddleLeft}
)";

// The Title text of the gallery names this style; the other texts there go without it.
const char* const kSweet = R"(class: TextStyle
outline: 0.07
outlineColor: "#8A3358"
shadow: [0, -0.06]
topColor: "#FFE27A"
bottomColor: "#FF9A4D"
)";

}  // namespace

// Draws the panel, checks the picture, and works the widgets last, since the comparison with a
// second painter needs them unchanged.
TEST(Gallery, EveryWidgetIsDrawnAndCanBeWorked) {
  Stage stage;
  // The assets are written before Gallery is loaded, because it refers to Sweets, Sweet and Level
  // by name.
  Assets::Write("Sweets", kSweets);
  Assets::Write("TextSprites", kSweets);
  Assets::Write("Sweet", kSweet);
  Assets::Write("Level", kLevel);
  Assets::Write("Gallery", kGallery);
  Image& sky = stage.Add<Image>("Sky", {1920, 1080});
  sky.SetColor({0.62f, 0.82f, 0.93f, 1});
  SceneObject& gallery = Assets::Load<ObjectTemplate>("Gallery")->Copy(&stage.canvas->GetTransform());
  // The paths in the script below start with this name.
  gallery.SetName("Gallery");
  stage.Run(0.3);

  // Each widget differs from the paper that it lies on.
  const Bitmap image = Picture::Draw();
  ASSERT_EQ(image.width, 1920);
  EXPECT_TRUE(image.SavePng("build/gallery.png"));
  for (const char* path :
       {"Title", "Languages", "Play", "Closed", "Settings/Volume/Slider", "Settings/Switches/Toggle",
        "Settings/Fields/Name", "Settings/Fields/Language", "Sprites/Icon", "Levels/Content/Level", "Bar"}) {
    const auto* widget = gallery.GetTransform().Find(path)->As<UIRect>();
    const Rect rect = widget->LocalRect();
    int marks = 0;
    // Walks along the middle line of the widget, from left to right, in about 200 samples.
    for (float share = 0.005f; share < 1; share += 0.005f) {
      const Vec2 place = Canvas::LocalToScreen(*widget, rect.Min() + rect.Size() * Vec2{share, 0.5f});
      // Rows of the picture count from the top, places on the screen from the bottom: y = 0 is row
      // 1079.
      const Color color = image.At(static_cast<int>(place.x), image.height - 1 - static_cast<int>(place.y));
      // The paper is #FFFBF2, with red at 1 and blue at about 0.95, so it isn't counted, and
      // neither is white. A level's tile, #FFE9C7, has blue at 0.78 and is.
      marks += color.b < 0.9f || color.r < 0.9f;
    }
    EXPECT_GT(marks, 3) << path;
  }
  FramePainter second;
  second.DrawFrame();
  // The second painter starts with nothing from earlier frames, so the picture must not depend on
  // what the first one has kept.
  EXPECT_TRUE(second.Read().pixels == image.pixels) << "it lacks what the first painter has drawn";

  // Each line is a command, the path of a widget, or the text to type, and then any amounts. The
  // drag pulls the handle 100 to the left on a slider 440 wide, which takes roughly 0.2 off the
  // 0.7 that it starts with. The dropdown is clicked last, and no later click can close it.
  const Task<> script = PlayScript::Play(R"(
click Gallery/Settings/Fields/Name
type Polly
drag Gallery/Settings/Volume/Slider/Background/Way/Handle -100 0
scroll Gallery/Levels -2
click Gallery/Settings/Fields/Language
)",
                                         "gallery");
  // The script goes on as frames pass, so the stage has to run before the result is asked for.
  stage.RunUntil([&] { return script.IsDone(); });
  script.Result();
  // The field held Molly, so typing has replaced the text and not added to it.
  EXPECT_EQ(gallery.GetInChildren<InputField>()->GetText(), "Polly");
  EXPECT_LT(gallery.GetInChildren<Slider>()->Value(), 0.6f);
  EXPECT_LT(gallery.GetInChildren<ScrollView>()->VerticalPosition(), 0.99f);
  EXPECT_TRUE(gallery.GetInChildren<Dropdown>()->IsOpen());
}
