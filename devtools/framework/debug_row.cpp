#include "devtools/framework/debug_row.h"

#include <algorithm>

#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

using Kind = DebugEntry::Kind;

constexpr int MOST_PARTS = 6;
constexpr size_t MOST_STEPS_BESIDE = 2;  // more stand below their number, or nobody could read them
constexpr float HEIGHT = 76, LINE = 40, GAP = 10, NAME = 320, FIELD = 200, CLEAR = 130;

// From the left edge of the row on, in its middle or above it.
void PutFrom(Engine::Component& part, float left, float width, float height = HEIGHT - GAP, float above = 0) {
  PutPart(part.Owner(), {left + (width - DebugRow::WIDTH) / 2, above}, {width, height});
}

bool HasSameShape(const DebugEntry& one, const DebugEntry& other) {
  if (one.Type == Kind::Room && one.Value != other.Value) return false;
  return one.Type == other.Type && one.Actions.size() == other.Actions.size() &&
         one.Cells.size() == other.Cells.size() &&
         std::ranges::count(one.Value, '\n') == std::ranges::count(other.Value, '\n');
}

}  // namespace

void DebugRow::Describe(Engine::Fields& fields) {
  fields("_name", _name);
  fields("_value", _value);
  fields("_field", _field);
  fields("_switch", _switch);
  fields("_buttons", _buttons, Engine::Count{MOST_PARTS});
  fields("_cells", _cells, Engine::Count{MOST_PARTS});
  fields("_room", _room);
}

void DebugRow::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  for (Engine::SceneObject* const part : Owner().Children()) PutPart(*part, {}, {FIELD, HEIGHT});
  for (const auto& cell : _cells) cell->IsRaycastTarget = false;  // the whole line is tapped
}

void DebugRow::OnCreated() {
  // Texts of unknown length would begin at the top.
  for (const auto& text : {_name, _value}) text->Alignment = Engine::TextAlignment::Left;
  for (const auto& cell : _cells) cell->Alignment = Engine::TextAlignment::Left;
  SetLabel(*_switch, "");
  if (_field->Placeholder) SetLabel(*_field->Placeholder, "");
  for (size_t i = 0; i < _buttons.size(); i++) _buttons[i]->Clicked.Add([this, i] { Press(i); });
  _switch->Changed.Add([this](bool isOn) {
    const std::string label = _entry.Label;
    Take(isOn ? "on" : "");
    EventDelegate::FireToggleValueChanged(label, isOn);
  });
  const auto take = [this](Kind kind) {
    return [this, kind](const std::string& typed) {
      const bool isLive = _entry.Type == Kind::Search;
      if (isLive == (kind == Kind::Search) && typed != _entry.Value) Take(typed);
    };
  };
  _field->Changed.Add(take(Kind::Search));
  _field->Ended.Add(take(Kind::Input));
}

// What is done may change the page, and with it this row.
void DebugRow::Take(const std::string& typed) {
  const DebugEntry entry = _entry;
  const auto acted = Acted;
  entry.Take(typed);
  if (acted) acted();
}
void DebugRow::Press(size_t place) {
  const DebugEntry entry = _entry;
  if (entry.Type == Kind::Choice) return OpenChoice(entry);
  if (entry.Type == Kind::Cells) return Take("");
  const auto acted = Acted;
  if (const auto& act = entry.Actions.at(place).Act) act();
  if (acted) acted();
  if (entry.Type == Kind::Search) _field->Focus();  // for the next word
}

void DebugRow::Show(const DebugEntry& entry) {
  const bool hasSameShape = _isArranged && HasSameShape(entry, _entry);
  _entry = entry;
  if (!hasSameShape) Arrange(), FillRoom();
  _isArranged = true;
  Fill();
}

void DebugRow::PutButtons(float left, float above) {
  const float width = (WIDTH - left + GAP) / float(std::max<size_t>(_entry.Actions.size(), 1));
  for (size_t i = 0; i < _entry.Actions.size(); i++)
    PutFrom(*_buttons[i], left + width * float(i), width - GAP, HEIGHT - GAP, above);
}

void DebugRow::PutNumber() {
  if (_entry.Actions.size() <= MOST_STEPS_BESIDE) {
    PutFrom(*_field, NAME, FIELD);
    return PutButtons(NAME + FIELD + GAP);
  }
  Owner().Get<Engine::LayoutElement>()->PreferredHeight = 2 * HEIGHT;
  PutFrom(*_name, GAP, NAME - GAP, HEIGHT - GAP, HEIGHT / 2);
  PutFrom(*_field, NAME, WIDTH - NAME, HEIGHT - GAP, HEIGHT / 2);
  PutButtons(0, -HEIGHT / 2);
}

void DebugRow::Arrange() {
  const Kind kind = _entry.Type;
  const bool isTyped = kind == Kind::Input || kind == Kind::Search;
  const size_t buttons = kind == Kind::Choice || kind == Kind::Cells ? 1 : _entry.Actions.size();
  for (size_t i = 0; i < _buttons.size(); i++) _buttons[i]->Owner().SetActive(i < buttons);
  for (size_t i = 0; i < _cells.size(); i++) _cells[i]->Owner().SetActive(i < _entry.Cells.size());
  _name->Owner().SetActive(kind != Kind::Buttons && kind != Kind::Titles && kind != Kind::Cells &&
                           kind != Kind::Room);
  _value->Owner().SetActive(kind == Kind::Value);
  _field->Owner().SetActive(isTyped || kind == Kind::Number);
  _switch->Owner().SetActive(kind == Kind::Switch);

  const float lines = float(1 + std::ranges::count(_entry.Value, '\n'));
  const float height = kind == Kind::Room ? _entry.Height : std::max(HEIGHT, lines * LINE);
  Owner().Get<Engine::LayoutElement>()->PreferredHeight = height;
  const bool hasWholeWidth = kind == Kind::Heading;
  PutFrom(*_name, GAP, hasWholeWidth ? WIDTH - GAP : NAME - GAP);
  PutFrom(*_value, NAME, WIDTH - NAME, height - GAP);
  PutFrom(*_field, NAME, WIDTH - NAME);
  PutFrom(*_switch, WIDTH - 150, 140);
  if (kind == Kind::Choice) PutFrom(*_buttons[0], NAME, WIDTH - NAME);
  if (kind == Kind::Cells) PutFrom(*_buttons[0], 0, WIDTH);
  if (kind == Kind::Search && !_entry.Actions.empty()) {
    PutFrom(*_field, NAME, WIDTH - NAME - CLEAR - GAP);
    PutButtons(WIDTH - CLEAR);
  }
  if (kind == Kind::Number) PutNumber();
  if (kind == Kind::Buttons || kind == Kind::Titles) PutButtons(0);
  const float cell = WIDTH / float(std::max<size_t>(_entry.Cells.size(), 1));
  for (size_t i = 0; i < _entry.Cells.size(); i++) PutFrom(*_cells[i], cell * float(i) + GAP, cell - 2 * GAP);
}

void DebugRow::FillRoom() {
  for (Engine::SceneObject* const part : _room->Children()) GetWorld().Destroy(*part);
  const bool isRoom = _entry.Type == Kind::Room;
  _room->SetActive(isRoom);
  if (!isRoom) return;
  PutPart(*_room, {0, 0}, {WIDTH, _entry.Height});
  _entry.Fill(*_room);
}

void DebugRow::Fill() {
  _name->SetText(_entry.Label);
  _name->IsBold = _entry.Type == Kind::Heading;
  _value->SetText(_entry.Value);
  // Whoever types isn't disturbed.
  if (!_field->IsFocused()) _field->SetTextSilently(_entry.Value);
  _switch->SetIsOnSilently(_entry.IsOn);
  if (_entry.Type == Kind::Choice) SetLabel(*_buttons[0], _entry.Value.empty() ? "Choose" : _entry.Value);
  if (_entry.Type == Kind::Cells) SetLabel(*_buttons[0], "");
  for (size_t i = 0; i < _entry.Actions.size(); i++) SetLabel(*_buttons[i], _entry.Actions[i].Label);
  for (size_t i = 0; i < _entry.Cells.size(); i++) {
    _cells[i]->SetText(_entry.Cells[i]);
    _cells[i]->IsBold = _entry.IsOn;
    _cells[i]->Colour = Engine::Hex(_entry.IsOn ? 0xFFE36B : 0xFFFFFF);
  }
}

}  // namespace Zal
