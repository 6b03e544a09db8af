#include "ui/battle/tooltips/card_slot_damage_preview.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/ability_result.h"
#include "core/util/localize.h"
#include "events/battle_choice_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/shown_players.h"

namespace Zal {

using namespace BattleParts;

void CardSlotDamagePreview::Describe(Engine::Fields& fields) {
  fields("_card", _card);
  fields("_face", _face);
  fields("_head", _head);
  fields("_track", _track);
  fields("_previewStrip", _previewStrip);
  fields("_strip", _strip);
  fields("_name", _name);
  fields("_health", _health);
}

void CardSlotDamagePreview::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  PutPart(*_card, {}, SIZE);
  for (const Engine::Component* const part :
       std::initializer_list<const Engine::Component*>{&*_face, &*_head, &*_track, &*_name, &*_health})
    part->Owner().SetParent(_card.Get(), Engine::KeepPlace::Local);
  PlaceSurface(*_face, {}, SIZE, Hex(0x21476F));
  PutPart(_head->Owner(), {-SIZE.X / 2 + 84, 0}, {126, 126});
  PlaceLabel(*_name, {80, 46}, {SIZE.X - 200, 44}, 34);
  PlaceSurface(*_track, {80, -20}, {SIZE.X - 220, 54}, NIGHT);
  for (Engine::GradientImage* const strip : {&*_previewStrip, &*_strip}) {
    strip->Owner().SetParent(&_track->Owner(), Engine::KeepPlace::Local);
    PlaceSurface(*strip, {}, {}, strip == &*_strip ? ALLY : GOLD);
  }
  PlaceLabel(*_health, {80, -20}, {SIZE.X - 220, 54}, 34);
  _card->SetActive(false);
}

void CardSlotDamagePreview::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(OpponentAbilityPreviewEvent,
                 [this](const Ptr<AbilityModel>&, int32_t unitId, int32_t abilityIndex) {
                   const MatchController& match = MatchController::Instance();
                   const auto mine = match.GetAliveUnitOnBoard(match.MySeatId);
                   if (!mine || !ShowPreview(*mine, unitId, abilityIndex)) _card->SetActive(false);
                 });
  _listeners.Add(CloseOpponentAbilityPreviewEvent, [this] { _card->SetActive(false); });
}

std::optional<int32_t> CardSlotDamagePreview::ShowPreview(const Unit& unit, int32_t sourceUnitId,
                                                          int32_t abilityIndex) {
  const auto& previews = MatchController::Instance().AbilityPreviewPerTargetUnitId;
  const auto mine = previews.find(unit.Id);
  if (mine == previews.end()) return std::nullopt;
  const auto found = mine->second.find(AbilityPreview::GetAbilityMatchId(sourceUnitId, abilityIndex));
  if (found == mine->second.end()) return std::nullopt;
  const int32_t damage = found->second->GetDamageDone(unit.Id), heal = found->second->GetHealDone(unit.Id);
  if (damage < 1 && heal < 1) return std::nullopt;
  const int32_t now = std::max(unit.CurrentHp, 0), most = std::max(unit.BaseHp, 1);
  const int32_t then = damage > 0 ? std::max(now - damage, 0) : std::min(now + heal, most);
  const auto fill = [most](Engine::GradientImage& strip, int32_t hp) {
    RectOf(strip).SetAnchors({0, 0}, {float(hp) / float(most), 1});
    RectOf(strip).SetOffsetMin({4, 4});
    RectOf(strip).SetOffsetMax({hp * 30 > most ? -4.0f : 0, -4});
  };
  // What would change shows behind what stays.
  fill(*_strip, std::min(now, then));
  fill(*_previewStrip, std::max(now, then));
  if (const auto& species = unit.CreatureData()) {
    ShowHeadOf(unit, *_head);
    _name->SetText(Localize(species->LocalizedKeyName));
  }
  _health->SetText(std::to_string(now) + " > " + std::to_string(then));
  _card->SetActive(true);
  return then;
}

}  // namespace Zal
