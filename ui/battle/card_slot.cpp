#include "ui/battle/card_slot.h"

#include "base/values/text.h"
#include "battle/units/unit.h"
#include "core/util/localize.h"
#include "data/records/creatures/rarity_static_data.h"
#include "events/battle_hud_events.h"
#include "events/health_bar_events.h"
#include "ui/battle/battle_parts.h"

namespace Zal {

using namespace BattleParts;

void CardSlot::Describe(Engine::Fields& fields) {
  fields("_face", _face, Engine::OnSameObject{});
  fields("_hold", _hold, Engine::OnSameObject{});
  fields("_look", _look, Engine::OnSameObject{});
  fields("_head", _head);
  fields("_track", _track);
  fields("_strip", _strip);
  fields("_level", _level);
  fields("_state", _state);
}

void CardSlot::ArrangeTemplate() {
  PutPart(Owner(), {}, {WIDTH, HEIGHT});
  MakeSurface(*_face, GREY);
  _face->IsRaycastTarget = true;
  PutPart(_head->Owner(), {0, 22}, {150, 150});
  PlaceSurface(*_track, {0, -70}, {WIDTH - 20, 22}, NIGHT);
  _strip->Owner().SetParent(&_track->Owner(), Engine::KeepPlace::Local);
  PlaceSurface(*_strip, {}, {}, ALLY);
  PlaceLabel(*_level, {0, -93}, {WIDTH - 8, 28}, 22);
  PlaceLabel(*_state, {0, 88}, {WIDTH - 4, 30}, 22);
}

void CardSlot::OnEnabled() {
  _listeners.Add(_hold->Tapped, [this] {
    if (_mode == SlotMode::Normal) Tapped.Raise(*this);
  });
  _listeners.Add(_hold->Held, [this] { EventDelegate::FireHealthBarClickedEvent(_unit); });
}

void CardSlot::AssignUnit(const Engine::Ref<Zal::Unit>& unit) {
  _unit = unit;
  Owner().SetActive(bool(unit));
  if (!unit || !unit->CreatureData()) return;
  _head->ShowCreature(*unit->CreatureData());
  if (const auto rarity = unit->CreatureData()->Rarity())
    MakeSurface(*_face, Engine::Lerp(rarity->TextColor.WithAlpha(1), Hex(0x12233B), 0.3f));
  _face->IsRaycastTarget = true;
  _shownHp = -1;
}

// Health on the board is shown by the bars, so that a card doesn't tell of a hit before it is seen.
void CardSlot::OnFrame() {
  if (!_unit || _unit->CurrentHp == _shownHp) return;
  _shownHp = _unit->CurrentHp;
  const float ratio = _unit->GetHealthRatio();
  RectOf(*_strip).SetAnchors({0, 0}, {ratio, 1});
  RectOf(*_strip).SetOffsetMin({3, 3});
  RectOf(*_strip).SetOffsetMax({ratio > 0.05f ? -3.0f : 0, -3});
  _level->SetText(Localize("IDS_LEVEL_DYNAMIC", {_unit->Level}));
}

void CardSlot::UpdateSlotMode(SlotMode mode) {
  if (mode == _mode) return;
  _mode = mode;
  const bool isBright = mode == SlotMode::Normal || mode == SlotMode::Selected;
  _look->Alpha = isBright ? 1 : mode == SlotMode::Death ? 0.4f : 0.65f;
  const char* const state = mode == SlotMode::Selected                 ? "IDS_BATTLE_FIGHTING"
                            : mode == SlotMode::Death                  ? "IDS_BATTLE_FALLEN"
                            : mode == SlotMode::DisabledCantSwap       ? "IDS_SWAP_PREVENTED"
                            : mode == SlotMode::DisabledAlreadySwapped ? "IDS_EFFECT_SWAPPING"
                                                                       : nullptr;
  _state->SetText(state ? Localize(state) : "");
  _state->Colour = mode == SlotMode::Selected ? GOLD : Colour();
}

}  // namespace Zal
