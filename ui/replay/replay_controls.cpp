#include "ui/replay/replay_controls.h"

#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "events/battle_result_events.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

void ReplayControls::Describe(Engine::Fields& fields) {
  fields("_caption", _caption);
  fields("_leaveButton", _leaveButton);
}

void ReplayControls::ArrangeTemplate() {
  constexpr Engine::Vector2 SIZE{940, 130};  // below what names the creature and its ability
  Place(*this, {0.5f, 0}, {0, 140}, SIZE);
  GatherInPlace(*this, SIZE);
  PlaceLabel(*_caption, {-250, 0}, {440, 70}, 48);
  PutPart(_leaveButton->Owner(), {230, 0}, {480, 130});
}

void ReplayControls::OnEnabled() {
  _caption->SetText(Localize("IDS_REPLAY"));
  SetLabel(*_leaveButton, Localize("IDS_REPLAY_LEAVE"));
  _listeners.Add(_leaveButton->Clicked, &EventDelegate::FireBattleEndSkippedEvent);
  _open = OpenPanel(nullptr, &EventDelegate::FireBattleEndSkippedEvent);
}

void ReplayControls::OnDisabled() { _open = {}; }

}  // namespace Zal
