/*
 * Turns the checks announced through ViewerEvents into two lights and a scrolling list.
 * AlertIndicator and LogViewer each subscribe in OnCreated and share no state with one another. A
 * report on a single creature becomes a line at once; in a sequential run, LogViewer holds the
 * worst report in _pending until ValidateCreatureDone makes one line of it. The list draws its
 * lines through SetCell and is reloaded after each change of _lines.
 */
#include "devtools/viewer/validation_display.h"

#include "engine/interface/image.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

// Indexed by the number of a ValidationLevel, as COLOURS is below, and TYPES by that of a
// CreatureValidation: a change in the order of either enum has to be made here too.
constexpr const char* LEVELS[] = {"Error", "Warning", "Success", "None"};
constexpr const char* TYPES[] = {"Data", "Model", "Mesh", "Texture", "Animation", "HealthBar", "Vfx"};
constexpr Engine::Colour WHITE(1, 1, 1, 1), CYAN(0, 1, 1, 1);
constexpr float TOP = 1, BOTTOM = 0;  // of the list

Engine::Colour ColourOf(ValidationLevel level) {
  constexpr Engine::Colour COLOURS[] = {
      {1, 0, 0, 1}, {1, 0.92156863f, 0.015686275f, 1}, {0, 1, 0, 1}, {0.5f, 0.5f, 0.5f, 1}};
  return COLOURS[static_cast<size_t>(level)];
}

}  // namespace

// --- The lights

void AlertIndicator::Describe(Engine::Fields& fields) {
  fields("_creatureIndicator", _creature.Image);
  fields("_sceneIndicator", _scene.Image);
}

void AlertIndicator::ArrangeTemplate() {
  PutPart(_creature.Image->Owner(), {0, 35}, {36, 36});
  PutPart(_scene.Image->Owner(), {0, -35}, {36, 36});
}

// A lower number is worse, so after a Warning (1) a Success (2) is dropped and an Error (0) gets
// through. None (3) always gets through, as a reset that makes the light transparent.
void AlertIndicator::Light::Show(ValidationLevel level) {
  if (level != ValidationLevel::None && level >= Level) return;
  Level = level;
  Image->Colour = level == ValidationLevel::None ? Engine::Colour(0, 0, 0, 0) : ColourOf(level);
}

void AlertIndicator::OnCreated() {
  for (Light* const light : {&_creature, &_scene}) light->Show(ValidationLevel::None);
  ViewerEvents& events = ViewerEvents::Of(GetWorld());
  // Only the level is reset: the old colour stays until the next report, which then gets through
  // whatever its level.
  _listeners.Add(events.ClickAssetSelectButton, [this](AssetType type, const std::string&, int32_t) {
    (type == AssetType::Creature ? _creature : _scene).Level = ValidationLevel::None;
  });
  _listeners.Add(events.ValidateCreature,
                 [this](const ValidationReport& report) { _creature.Show(report.Level); });
  _listeners.Add(events.ValidateScene,
                 [this](ValidationLevel level, const std::string&) { _scene.Show(level); });
}

// --- The list

void LogLine::Describe(Engine::Fields& fields) {
  fields("_button", Button);
  fields("ValidationLabel", ValidationLabel);
  fields("MessageLabel", MessageLabel);
  fields("TypeLabel", TypeLabel);
}

void LogLine::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredHeight = 40;
  Engine::RectOf(*this).SetSize({900, 40});
  PutPart(Button->Owner(), {}, {900, 40});
  Button->Owner().Add<Engine::Image>().SetAlpha(0);  // the whole line can be tapped
  PutPart(ValidationLabel->Owner(), {-330, 0}, {230, 40});
  PutPart(MessageLabel->Owner(), {50, 0}, {510, 40});
  PutPart(TypeLabel->Owner(), {385, 0}, {140, 40});
  for (const auto& label : {ValidationLabel, MessageLabel, TypeLabel}) {
    label->FontSize = 26;
    label->IsRaycastTarget = false;
  }
}

void LogViewer::ArrangeTemplate() {
  _list->UseCells<LogLine>();
  Engine::RectOf(*_list).Stretch();
}

void LogViewer::OnCreated() {
  ViewerEvents& events = ViewerEvents::Of(GetWorld());
  // Makes a listener for both kinds of pick; the generic lambda swallows the arguments after the
  // type, which differ between the two events. Picking surroundings leaves the list as it is.
  const auto clear = [this](float more) {
    return [this, more](AssetType type, const auto&...) {
      if (type != AssetType::Creature) return;
      Clear();
      Grow(more);
    };
  };
  constexpr float FOR_ALL = 200;  // a line for each creature
  _listeners.Add(events.ClickAssetSelectButton, clear(0));
  _listeners.Add(events.SelectMultiAssets, clear(FOR_ALL));
  _listeners.Add(events.ValidateCreature, this, &LogViewer::OnValidateCreature);
  _listeners.Add(events.ValidateCreatureDone, this, &LogViewer::OnValidateCreatureDone);
  _list->Initialise(*this);
}

// The pending report goes too, or it would compete with those of the creature picked next.
void LogViewer::Clear() {
  _lines.clear();
  _pending.reset();
  _list->ReloadData();
}

// The argument is the whole growth wanted, not a step, and only the difference from _grown is
// applied. Going from 0 to 200 adds 200 to the height and moves the place down by 100; a second
// 200 changes nothing, and 0 takes both back.
void LogViewer::Grow(float more) {
  Engine::RectTransform& place = Engine::RectOf(*this);
  const float added = more - std::exchange(_grown, more);
  place.SetSize(place.Size() + Engine::Vector2{0, added});
  place.SetAnchoredPosition(place.AnchoredPosition() - Engine::Vector2{0, added / 2});
}

void LogViewer::OnValidateCreature(const ValidationReport& report) {
  if (report.IsSequentially) {
    // Of equally bad reports the first one stays.
    if (!_pending || report.Level < _pending->Level) _pending = report;
    return;
  }
  const auto level = static_cast<size_t>(report.Level);
  Add({.About = TYPES[static_cast<size_t>(report.Type)],
       .Message = report.Message,
       .Type = LEVELS[level],
       .AboutColour = WHITE,
       .Colour = ColourOf(report.Level),
       .Part = report.SelectedObject},
      report.Type == CreatureValidation::Data ? TOP : BOTTOM);
}

// Adds nothing if no sequential report came before. The line gets no Part, so a tap on it does
// nothing.
void LogViewer::OnValidateCreatureDone() {
  if (!_pending) return;
  // Emptied here, so that the next creature starts without an earlier one's worst report.
  const ValidationReport report = *std::exchange(_pending, std::nullopt);
  const bool hasPassed = report.Level == ValidationLevel::Success;
  Add({.About = report.AssetName,
       .Message = report.Message,
       .Type = hasPassed ? "Pass" : LEVELS[static_cast<size_t>(report.Level)],
       .AboutColour = CYAN,
       .Colour = ColourOf(report.Level)},
      BOTTOM);
}

// The list is reloaded before it is scrolled, so that the position refers to the list with its new
// line.
void LogViewer::Add(Line line, float scrollTo) {
  _lines.push_back(std::move(line));
  _list->ReloadData();
  _list->SetVerticalPosition(scrollTo);
}

void LogViewer::ShowPart(int32_t index) {
  if (const auto& part = _lines[static_cast<size_t>(index)].Part) Start(Pulse(part, 0.6f, 0.2f));
}

// A cell is reused for other lines, so all that it showed before is replaced. Without clearing
// Clicked, a tap would also set off the parts of earlier lines.
void LogViewer::SetCell(Engine::SceneObject& cell, int32_t index) {
  const auto view = cell.Get<LogLine>();
  SetLabel(*view->Button, "");
  view->Button->Clicked.Clear();
  view->Button->Clicked.Add([this, index] { ShowPart(index); });
  const Line& line = _lines[static_cast<size_t>(index)];
  const auto show = [](const Engine::Ref<Engine::Text>& label, const std::string& text,
                       const Engine::Colour& colour) {
    label->SetText(text);
    label->Colour = colour;
  };
  show(view->ValidationLabel, line.About, line.AboutColour);
  show(view->MessageLabel, line.Message, line.Colour);
  show(view->TypeLabel, line.Type, line.Colour);
}

}  // namespace Zal
