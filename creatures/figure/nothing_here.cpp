#include "creatures/figure/nothing_here.h"

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/label.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

constexpr float WIDTH = 900, FIGURE = 410, TEXT = 110, BUTTON = 110, GAP = 24, EDGE = 36;

// In the middle, so far above the lower edge.
void PutAbove(Engine::RectTransform& part, float height, Engine::Vector2 size) {
  part.SetAnchors({0.5f, 0}, {0.5f, 0});
  part.SetPivot({0.5f, 0});
  part.SetAnchoredPosition({0, height});
  part.SetSize(size);
}

}  // namespace

void NothingHere::Describe(Engine::Fields& fields) {
  fields("_figure", _figure);
  fields("_sentence", _sentence);
  fields("_goButton", _goButton);
}

void NothingHere::ArrangeTemplate() {
  PutAbove(Engine::RectOf(*_goButton), EDGE, {460, BUTTON});
  PutAbove(_sentence->Rect(), EDGE + BUTTON + GAP, {WIDTH, TEXT});
  _sentence->FontSize = 40;
  _sentence->Alignment = Engine::TextAlignment::Centre;
  _sentence->IsRaycastTarget = false;
  _sentence->Wraps = true;
  PutAbove(_figure->Rect(), EDGE + BUTTON + TEXT + 2 * GAP, {FIGURE, FIGURE});
}

void NothingHere::PlaceAtFoot() {
  PutAbove(Engine::RectOf(*this), 50, {WIDTH, EDGE + BUTTON + TEXT + FIGURE + 2 * GAP});
}

void NothingHere::OnEnabled() {
  _listeners.Add(_goButton->Clicked, [this] {
    if (const auto help = _do) help();
  });
}

// The length of the sentence's key chooses the creature.
void NothingHere::Say(const Help& help) {
  Owner().SetActive(true);
  _sentence->SetText(Localize(help.TextKey));
  _goButton->Owner().SetActive(help.ButtonKey != nullptr);
  if (help.ButtonKey) SetLabel(*_goButton, Localize(help.ButtonKey));
  _do = help.Do;
  const auto& owned = PlayerSave::Instance().OwnedCreatures();
  const auto species = owned.empty()
                           ? nullptr
                           : DataManager::Instance().GetCreatureData(
                                 owned[std::string_view(help.TextKey).size() % owned.size()]->CreatureDataId);
  _figure->Owner().SetActive(bool(species));
  if (!species || std::exchange(_shown, help.TextKey) == help.TextKey) return;
  _figure->Show(species->GetCreatureSkinAsset(CreatureType::Lab));
}

}  // namespace Zal
