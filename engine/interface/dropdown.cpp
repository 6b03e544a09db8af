#include "engine/interface/dropdown.h"

#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/text.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

constexpr int32_t ORDER_OF_LIST = 30000;  // over everything else in its layer
constexpr float MOST_LIST_HEIGHT = 700;
constexpr float PLAIN_ITEM_HEIGHT = 72;

Ref<Text> LabelOf(const SceneObject& object) {
  for (const Ref<Text>& text : object.GetAllBelow<Text>(Search::All)) {
    if (text->Name() == "Label") return text;
  }
  return object.GetBelow<Text>(Search::All);
}

SceneObject& MakePlainItem(SceneObject& content) {
  SceneObject& item = content.AddChild("Item");
  item.SetActive(false);
  item.Add<Image>().Colour = {0.25f, 0.3f, 0.4f, 1};
  RectOf(item).SetHeight(PLAIN_ITEM_HEIGHT);
  Text& label = item.AddChild("Label").Add<Text>();
  label.Rect().Stretch(12);
  return item;
}

// Takes the touches beside the open list.
void AddShutter(SceneObject& list, Dropdown& dropdown) {
  SceneObject& shutter = list.AddChild("Shutter");
  shutter.Add<Image>().Colour.A = 0;
  RectOf(shutter).SetSize(InterfaceSystem::Of(list.GetWorld()).ScreenSize * 4);
  Button& button = shutter.Add<Button>();
  button.Transition = Transition::None;
  button.Clicked.Wire(dropdown, [](Dropdown& self) { self.Hide(); });
}

}  // namespace

void DropdownOption::Describe(Fields& fields) {
  fields("_text", Text);
  fields("_image", Sprite);
}

void Dropdown::Describe(Fields& fields) {
  fields("_options", _options);
  fields("_value", _value);
  fields("_captionText", Caption, LeftEmpty{});
  fields("_captionImage", CaptionImage, LeftEmpty{});
  fields("_itemTemplate", ItemTemplate, LeftEmpty{});
  Changed.Describe("_onValueChanged", fields);
  Selectable::Describe(fields);
}

// --- Options and value

void Dropdown::SetOptions(const std::vector<std::string>& texts) {
  _options.clear();
  AddOptions(texts);
}

void Dropdown::AddOptions(const std::vector<std::string>& texts) {
  for (const std::string& text : texts) _options.push_back({text, nullptr});
  SetValueSilently(_value);
  RefreshCaption();
}

void Dropdown::Set(int32_t value, bool notifies) {
  value = std::max(0, std::min(value, static_cast<int32_t>(_options.size()) - 1));
  const bool hasChanged = value != _value;
  _value = value;
  RefreshCaption();
  if (notifies && hasChanged) Changed.Raise(value);
}

void Dropdown::RefreshCaption() {
  const DropdownOption shown = size_t(_value) < _options.size() ? _options[_value] : DropdownOption();
  if (!Caption && !IsOpen()) Caption = LabelOf(Owner());
  if (Caption) Caption->SetText(shown.Text);
  if (CaptionImage) {
    CaptionImage->Sprite = shown.Sprite;
    CaptionImage->SetEnabled(shown.Sprite != nullptr);
  }
}

// --- The list

void Dropdown::Show() {
  if (IsOpen() || !IsActiveAndEnabled() || !IsInteractable()) return;
  SceneObject& list = Owner().AddChild("Dropdown List");
  _list = list;
  Canvas& canvas = list.Add<Canvas>();
  canvas.OverridesSorting = true;
  canvas.SortingOrder = ORDER_OF_LIST;
  if (const Ref<Canvas> around = Owner().GetAbove<Canvas>()) {
    canvas.SetSortingLayer(SortingLayer::Find(around->SortingLayerId()));
  }
  AddShutter(list, *this);

  SceneObject& view = list.AddChild("Viewport");
  view.Add<Image>().Colour = {0.16f, 0.2f, 0.28f, 1};
  RectOf(view).Stretch();
  SceneObject& content = view.AddChild("Content");
  SceneObject& item = ItemTemplate ? Instantiate(*ItemTemplate, &content) : MakePlainItem(content);
  item.SetActive(false);
  const float itemHeight = std::max(RectOf(item).Height(), 1.0f);
  const float height = itemHeight * std::max<size_t>(_options.size(), 1);
  PlaceList(RectOf(list), std::min(height, MOST_LIST_HEIGHT));

  RectTransform& rectangle = RectOf(content);
  rectangle.SetAnchors({0, 1}, {1, 1});
  rectangle.SetPivot({0.5f, 1});
  rectangle.SetSizeDelta({0, height});
  rectangle.SetAnchoredPosition({0, 0});
  ScrollView& scrolls = view.Add<ScrollView>();
  scrolls.Content = rectangle;
  scrolls.ScrollsHorizontally = false;
  FillList(content, itemHeight);
  Toggled.Raise(true);
}

// Below the dropdown, or above it where the screen ends.
void Dropdown::PlaceList(RectTransform& list, float height) const {
  const bool fitsBelow = Rect().WorldRectangle().Bottom() >= height * Owner().Scale().Y;
  const float edge = fitsBelow ? 0 : 1;
  list.SetAnchors({0, edge}, {1, edge});
  list.SetPivot({0.5f, 1 - edge});
  list.SetSizeDelta({0, height});
  list.SetAnchoredPosition({0, 0});
}

void Dropdown::FillList(SceneObject& content, float itemHeight) {
  for (size_t i = 0; i < _options.size(); i++) {
    SceneObject& item = Instantiate(content.Child(0), &content);
    item.SetName("Item " + std::to_string(i) + ": " + _options[i].Text);
    RectTransform& rectangle = RectOf(item);
    rectangle.SetAnchors({0, 1}, {1, 1});
    rectangle.SetPivot({0.5f, 1});
    rectangle.SetSizeDelta({0, itemHeight});
    rectangle.SetAnchoredPosition({0, -itemHeight * float(i)});
    if (const Ref<Text> label = LabelOf(item)) label->SetText(_options[i].Text);
    Button& button = item.Get<Button>() ? *item.Get<Button>() : item.Add<Button>();
    button.Clicked.Wire(*this, [i](Dropdown& self) {
      self.Hide();
      self.SetValue(static_cast<int32_t>(i));
    });
    item.SetActive(true);
  }
}

void Dropdown::Hide() {
  if (!IsOpen()) return;
  _list->SetActive(false);
  GetWorld().Destroy(*_list);
  Toggled.Raise(false);
}

void Dropdown::OnPointerClick(const PointerEvent&) { Show(); }
void Dropdown::OnSubmit() { Show(); }

void Dropdown::OnEnabled() {
  Selectable::OnEnabled();
  if (!_options.empty()) RefreshCaption();
}
void Dropdown::OnDisabled() {
  Selectable::OnDisabled();
  Hide();
}

}  // namespace Engine
