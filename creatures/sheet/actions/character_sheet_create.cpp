#include "creatures/sheet/actions/character_sheet_create.h"

#include "commands/framework/ask.h"
#include "creatures/sheet/actions/fusion_debug_values.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "creatures/sheet/parts/fusion_bubbles.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/recipe.h"
#include "data/records/events/event_settings.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/creature_upgrade_parameters.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

// How much is celebrated that so much DNA was won.
int64_t TierOf(int64_t dna) {
  const auto table = GetConfiguration<WinTierTableData>();
  if (!table) return 0;
  for (const auto& win : table->WinTierTable) {
    if (win->DnaAmount == dna) return static_cast<int64_t>(win->VfxTier);
  }
  return 0;
}

}  // namespace

void CharacterSheetCreate::Describe(Engine::Fields& fields) {
  FusionPanel::Describe(fields);
  fields("_fuseButton", _fuseButton);
}

void CharacterSheetCreate::ArrangeTemplate() {
  PutPart(_fuseButton->Owner(), {-95, 0}, {500, 140});
  for (const auto& [icon, x] :
       {std::pair(_creatureIconLeft, -445.0f), std::pair(_creatureIconRight, 445.0f)}) {
    PutPart(icon->Owner(), {x, 0}, {236, 290});
    icon->Owner().LocalScale = Engine::Vector3(1, 1, 1) * CARD_SCALE;
  }
}

void CharacterSheetCreate::OnEnabled() {
  Follow(*_fuseButton);
  _listeners.Add(EventDelegate::CreatureFusedEvent, this, &CharacterSheetCreate::OnAnswered);
  _listeners.Add(EventDelegate::SuspenseEndedEvent, this, &CharacterSheetCreate::ShowGain);
}

void CharacterSheetCreate::OnPressed() {
  if (!BeginFusion(1)) return Refresh();
  if (FusionDebugValues::IsDryRun()) return StartDryRun();
  FusionCreature_Request request;
  request.CreatureUID = _recipe->Result.Guid;
  Ask(std::move(request)).Forget();
}

void CharacterSheetCreate::StartDryRun() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(FusionParameters::IS_SUCCEEDED, !FusionDebugValues::DryRunFailure);
  EventDelegate::FireStartDnaConversionFlowEvent(parameters);
}

void CharacterSheetCreate::OnAnswered(const Ptr<FusionCreature_Response>& response) {
  if (!HasFused(*response, 1)) return;
  _isFusing = true;
  _vfxTier = FusionDebugValues::TierFor(
      TierOf(CharacterSheetModel::Instance().FindCreature()->Dna - _currentDnaAmount));
  StartFlow(_vfxTier, *response);
}

void CharacterSheetCreate::ShowGain() {
  if (std::exchange(_isFusing, false)) FusionBubbles::FlyGain(_currentDnaAmount, _vfxTier);
}

}  // namespace Zal
