/*
 * Shows the chosen option in a caption and builds the list of options anew each time it opens.
 * Open lays a sheet with its own canvas over everything, and on it a panel with a scroll view and
 * a button for each option. A click on a row closes the list and sets the value; a click on the
 * sheet only closes it. m_list alone tells whether the list is open, and m_value is an index into
 * the options, or -1 for none.
 */
#include "engine/interface/Dropdown.h"

#include "engine/input/Input.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Theme.h"

namespace engine {

REGISTER_CLASS(Dropdown);

void Dropdown::MakeParts() {
  if (!m_caption)
    if (Transform* caption = GetTransform().FindDeep("Label")) m_caption = caption->Owner().Get<Text>();
  // A caption or picture that is there already means that a view has dressed the control, and
  // nothing is added.
  if (m_caption || HasPicture()) return;
  Image& face = Owner().Add<Image>();
  face.SetSprite(Theme::Field());
  face.SetKind(ImageKind::Sliced);
  m_targetGraphic = &face;
  m_caption = &Theme::AddText(GetTransform(), "Label", Alignment::MiddleLeft);
  m_caption->GetRect().Stretch(20, 0, 56, 0);
  m_caption->SetWraps(false);
  Image& arrow = Theme::AddImage(GetTransform(), "Arrow", Theme::Arrow(), Theme::kInk);
  arrow.SetKind(ImageKind::Simple);
  arrow.SetHitTarget(false);
  arrow.GetRect().SetAnchors({1, 0.5f});
  arrow.GetRect().SetAnchoredPosition({-32, 0});
  arrow.GetRect().SetSizeDelta({32, 32});
}

void Dropdown::OnEnable() {
  Control::OnEnable();
  ShowValue();
}

void Dropdown::OnDisable() {
  // The list hangs below the canvas and not below this object, so it wouldn't vanish along with
  // it.
  Close();
  Control::OnDisable();
}

// Escape closes the list alone. What lies below has heard the key by now, while the list still covered it.
void Dropdown::OnLateFrame() {
  if (IsOpen() && Input::WentDown(Key::Escape)) Close();
}

void Dropdown::SetOptions(std::vector<Option> options) {
  m_options = std::move(options);
  // Brings the value into the new range without telling anyone; -1 becomes 0 here. ShowValue is
  // still needed after it, because SetValue returns early when the index stays the same, though
  // its text may be another.
  SetValue(m_value, false);
  ShowValue();
}

void Dropdown::SetOptions(const std::vector<std::string>& texts) {
  std::vector<Option> options;
  for (const std::string& text : texts) options.push_back({text, nullptr});
  SetOptions(std::move(options));
}

void Dropdown::SetValue(int value, bool notify) {
  // With three options, 5 becomes 2 and -4 becomes 0. Without options the value is 0. The size is
  // made an int first, so that taking 1 from an empty list gives -1 and not a huge number.
  value = std::max(0, std::min(value, static_cast<int>(m_options.size()) - 1));
  if (value == m_value) return;
  m_value = value;
  ShowValue();
  if (notify) m_changed(m_value);
}

void Dropdown::ChooseNothing() {
  m_value = -1;
  ShowValue();
}

void Dropdown::ShowValue() {
  if (!m_caption) return;
  // As a size_t, -1 becomes the largest number there is, so one comparison catches both no choice
  // and an index past the end.
  const size_t index = static_cast<size_t>(m_value);
  m_caption->SetText(index < m_options.size() ? m_options[index].text : "");
}

void Dropdown::OnPointerClick(PointerEvent&) {
  if (!IsWorking()) return;
  if (IsOpen())
    Close();
  else
    Open();
}

void Dropdown::Open() {
  Canvas* canvas = Canvas::Above(GetTransform());
  if (IsOpen() || !canvas || m_options.empty()) return;
  // It lies above everything else of its canvas. A press beside it closes it.
  Image& around = Theme::AddImage(canvas->GetTransform(), "Dropdown List", nullptr, {1, 1, 1, 0});
  m_list = &around.Owner();
  Canvas* above = Canvas::AddTo(*m_list);
  // Makes the list a canvas sorted for itself: CanvasPainter gives it its own picture, which the
  // masks around the dropdown don't clip.
  above->SetOverridesSorting(true);
  above->SetSortingLayer(canvas->SortingLayer());
  above->SetSortingOrder(canvas->SortingOrder() + 30000);
  m_list->Add<HitTester>();
  m_list->Add<Button>().Clicked().Add({this, &Dropdown::Close});

  constexpr float kEdge = 16, kMostRows = 7;
  const Vec2 size = GetRect().Size();
  // Ten options with a field 40 high give 7 rows, so the panel is 7 * 40 + 2 * 16 = 312 high,
  // while the content is 400 high and scrolls.
  const float rows = std::min(kMostRows, static_cast<float>(m_options.size()));
  Image& panel = Theme::AddImage(around.GetTransform(), "Panel", Theme::Panel(), {1, 1, 1, 1});
  UIRect& frame = panel.GetRect();
  frame.SetAnchors({0.5f, 0.5f});
  // The pivot at the middle of the top edge lets the panel hang from the point set below, the
  // middle of the field's lower edge.
  frame.SetPivot({0.5f, 1});
  frame.SetSizeDelta({size.x + 2 * kEdge, rows * size.y + 2 * kEdge});
  const Rect field = GetRect().LocalRect();
  frame.SetPosition(GetTransform().TransformPoint({field.x + size.x / 2, field.y, 0}));

  UIRect& inner = Theme::AddRect(frame, "Options");
  inner.Stretch(kEdge, kEdge, kEdge, kEdge);
  ScrollView& view = inner.Owner().Add<ScrollView>();
  view.SetDirections(false, true);
  view.Content()->SetSize({size.x, size.y * static_cast<float>(m_options.size())});
  for (size_t i = 0; i < m_options.size(); ++i) {
    const bool isChosen = static_cast<int>(i) == m_value;
    Image& row = Theme::AddImage(*view.Content(), m_options[i].text.c_str(), Theme::Tile(),
                                 isChosen ? Theme::kAccent : Color{1, 1, 1, 1});
    row.GetRect().PlaceAlong(1, static_cast<float>(i) * size.y, size.y);
    Text& text = Theme::AddText(row.GetTransform(), "Label", Alignment::MiddleLeft);
    text.GetRect().Stretch(20, 0, 8, 0);
    text.SetText(m_options[i].text);
    if (m_caption) text.SetFontSize(m_caption->FontSize());
    row.Owner().Add<Button>().Clicked().Add([this, i] {
      // Closes first, so that those who hear of the change find the list closed already. The index
      // is captured by value, as the loop has moved on by the time of the click.
      Close();
      SetValue(static_cast<int>(i));
    });
  }
}

void Dropdown::Close() {
  if (!m_list) return;
  // Does nothing when the list is closed, so OnDisable and the buttons can call it at any time.
  m_list->SetActive(false);
  Destroy(m_list.Get());
  m_list = nullptr;
}

}  // namespace engine
