#include "ui/battle/choices/card_slot.h"

#include <algorithm>
#include <tuple>

#include "base/values/text.h"
#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/match/unit_helper.h"
#include "battle/match/unit_snapshot.h"
#include "battle/model/ability_result.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/records/creatures/rarity_static_data.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "events/health_bar_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/shown_players.h"
#include "ui/widgets/slow_hold.h"

namespace Zal {

using namespace BattleParts;

void CardSlot::Describe(Engine::Fields& fields) {
  fields("_face", _face, Engine::OnSameObject{});
  fields("_hold", _hold, Engine::OnSameObject{});
  fields("_look", _look, Engine::OnSameObject{});
  fields("_head", _head);
  fields("_creatureClass", _creatureClass);
  fields("_track", _track);
  fields("_strip", _strip);
  fields("_segments", _segments, Engine::Count{TINY_CREATURE_COUNT - 1});
  fields("_health", _health);
  fields("_level", _level);
  fields("_state", _state);
  fields("_marks", _marks);
}

void CardSlot::ArrangeTemplate() {
  Owner().Add<SlowHold>();
  PutPart(Owner(), {}, {WIDTH, HEIGHT});
  MakeSurface(*_face, GREY);
  _face->IsRaycastTarget = true;
  PutPart(_head->Owner(), {0, 22}, {150, 150});
  PutPart(_creatureClass->Owner(), {-62, -30}, {44, 44});
  constexpr float TRACK = WIDTH - 20, TRACK_HEIGHT = 26;
  PlaceSurface(*_track, {0, -62}, {TRACK, TRACK_HEIGHT}, NIGHT);
  _strip->Owner().SetParent(&_track->Owner(), Engine::KeepPlace::Local);
  PlaceSurface(*_strip, {}, {}, ALLY);
  for (size_t i = 0; i < _segments.size(); i++) {
    const float share = float(i + 1) / TINY_CREATURE_COUNT - 0.5f;
    PutPart(_segments[i]->Owner(), {TRACK * share, -62}, {4, TRACK_HEIGHT - 4});
    _segments[i]->Colour = NIGHT;
    _segments[i]->IsRaycastTarget = false;
  }
  PlaceLabel(*_health, {0, -62}, {TRACK, TRACK_HEIGHT}, 23);
  PlaceLabel(*_level, {0, -91}, {WIDTH - 8, 28}, 22);
  PlaceLabel(*_state, {0, 88}, {WIDTH - 4, 30}, 22);
  PlaceLabel(*_marks, {0, -34}, {WIDTH - 8, 34}, 30, TextAlignment::Right);
}

void CardSlot::OnEnabled() {
  _listeners.Add(_hold->Tapped, [this] {
    if (_mode == SlotMode::Normal) Tapped.Raise(*this);
  });
  _listeners.Add(_hold->Held, [this] {
    EventDelegate::FireHealthBarClickedEvent(_unit);
    EventDelegate::FireCardSlotHoldEvent(SnapshotOf(*_unit));
  });
}

void CardSlot::OnDisabled() {
  _head->Owner().LocalScale = {1, 1, 1};  // it may have been turning over
}

void CardSlot::AssignUnit(const Engine::Ref<Zal::Unit>& unit) {
  _unit = unit;
  Owner().SetActive(bool(unit));
  if (!unit || !unit->CreatureData()) return;
  ShowHeadOf(*unit, *_head);
  _isHeadThere = false;
  _creatureClass->SetCreatureClass(unit->CreatureData()->CreatureClass(), true);
  if (const auto rarity = unit->CreatureData()->Rarity())
    MakeSurface(*_face, Engine::Lerp(rarity->TextColor.WithAlpha(1), Hex(0x12233B), 0.3f));
  _face->IsRaycastTarget = true;
  for (const auto& segment : _segments) segment->Owner().SetActive(unit->IsTiny());
  _shownHp = -1;
}

Engine::Routine CardSlot::TurnOver(float delay) {
  constexpr float SECONDS = 0.25f;
  _head->Owner().LocalScale = {0, 1, 1};
  co_await Engine::Seconds(delay);
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Card_Tab"));
  Start(Animate(SECONDS, Easing::BackEaseOut,
                [this](float share) { _head->Owner().LocalScale = {share, 1, 1}; }));
}

// The health is what the server said last, also of hits that are still to be seen: the cards are hidden then.
void CardSlot::OnFrame() {
  if (!_isHeadThere && _head->Owner().Get<Engine::Image>()->Sprite) {
    _isHeadThere = true;
    EventDelegate::FireDinoIconIsLoaded();
  }
  if (!_unit || _unit->CurrentHp == _shownHp) return;
  _shownHp = _unit->CurrentHp;
  const float ratio = _unit->GetHealthRatio();
  RectOf(*_strip).SetAnchors({0, 0}, {ratio, 1});
  RectOf(*_strip).SetOffsetMin({3, 3});
  RectOf(*_strip).SetOffsetMax({ratio > 0.05f ? -3.0f : 0, -3});
  _health->SetText(std::to_string(std::max(_shownHp, 0)));
  _level->SetText(Localize("IDS_LEVEL_DYNAMIC", {_unit->Level}));
}

void CardSlot::UpdateSpeedIndicator(const Engine::Ref<Zal::Unit>& opponent) {
  const auto priorityOf = [](const Unit& unit) {
    const auto rarity = unit.CreatureData() ? unit.CreatureData()->Rarity() : nullptr;
    return rarity ? rarity->OrderingPriority : 0;
  };
  const auto rankOf = [&](const Unit& unit) {
    return std::tuple(unit.SpeedBuffed, unit.Level, priorityOf(unit));
  };
  _isFaster = _unit && opponent && !_unit->IsDead() && rankOf(*_unit) > rankOf(*opponent);
  ShowMarks();
}

// What speaks for sending the creature in: it acts when it is swapped in, avenges the one that fell, or is the faster
// one. A mark is pale while what it stands for wouldn't help.
void CardSlot::ShowMarks() {
  if (!_unit) return;
  const UnitAbilities abilities = _unit->Abilities();
  const bool isInHand = _unit->State == UnitState::IN_HAND;
  std::string marks;
  const auto add = [&marks](const char* mark, bool isBright) {
    marks += isBright ? mark : std::string("<alpha=#66>") + mark + "<alpha=#FF>";
  };
  const bool isSwap = MatchController::Instance().CurrentPhase() != MatchPhase::ReplacementChoice;
  if (isInHand && isSwap && abilities.GetAbilityItem(AbilityIndexes::SWAP_IN))
    add("<sprite=Swap>", abilities.IsSwapInAbilityActive());
  if (isInHand && abilities.HasRevengeAbility()) add("<sprite=Revenge>", !isSwap);
  if (_isFaster) marks += "<sprite=Faster>";
  if (marks != _marks->GetText()) _marks->SetText(marks);
}

void CardSlot::UpdateSlotMode(SlotMode mode) {
  if (mode == _mode) return;
  _mode = mode;
  if (mode == SlotMode::Selected && _unit->CreatureData())
    EventDelegate::FireCompleteCardSelection(_unit->Id, Localize(_unit->CreatureData()->LocalizedKeyName));
  const bool isBright = mode == SlotMode::Normal || mode == SlotMode::Selected;
  _look->Alpha = isBright ? 1 : mode == SlotMode::Death ? 0.4f : 0.65f;
  const bool isTeamMode = MatchController::Instance().Settings.IsTeamMode();
  const char* const fighting = isTeamMode ? "IDS_BATTLE_ITS_TURN" : "IDS_BATTLE_FIGHTING";
  const char* const state = mode == SlotMode::Selected                 ? fighting
                            : mode == SlotMode::Death                  ? "IDS_BATTLE_FALLEN"
                            : mode == SlotMode::DisabledCantSwap       ? "IDS_SWAP_PREVENTED"
                            : mode == SlotMode::DisabledAlreadySwapped ? "IDS_EFFECT_SWAPPING"
                                                                       : nullptr;
  _state->SetText(state ? Localize(state) : "");
  _state->Colour = mode == SlotMode::Selected ? GOLD : Colour();
}

}  // namespace Zal
