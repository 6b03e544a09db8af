#include "creatures/sheet/actions/character_sheet_multi_fusion.h"

#include "commands/creatures/fusion_rules.h"
#include "commands/framework/ask.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "creatures/sheet/parts/fusion_bubbles.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/multi_fusion_configuration.h"
#include "data/records/features/unlockable_data.h"
#include "engine/scene/world.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "events/reward_events.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr int MOST_OPTIONS = 3;
constexpr float TAB_WIDTH = 250, GAP = 20;

}  // namespace

int32_t CharacterSheetMultiFusion::RequiredLevel() {
  const auto unlocking = GetConfiguration<UnlockableConfiguration>();
  return unlocking ? unlocking->GetUnlockableRequiredLevel(Unlockable::MultiFusion) : 0;
}

void CharacterSheetMultiFusion::Describe(Engine::Fields& fields) {
  fields("_plate", _plate);
  FusionPanel::Describe(fields);
  fields("_title", _title);
  fields("_maxFusionText", _maxFusionText);
  fields("_closeButton", _closeButton);
  fields("_infoButton", _infoButton);
  fields("_group", _group, Engine::OnSameObject{});
  fields("_batchOptionTabs", _batchOptions, Engine::Count{MOST_OPTIONS});
  fields("_fuseButton", _fuseButton);
}

void CharacterSheetMultiFusion::ArrangeTemplate() {
  constexpr float TOP = HEIGHT / 2;
  auto& plate = Owner().Add<Engine::Image>();
  plate.SetAlpha(0);
  PutPart(_plate->Owner(), {0, 0}, {1080, HEIGHT});
  _plate->Colour = Engine::Hex(0x1B3A5C);
  Engine::RectOf(_plate->Owner().AddChild("Shape"));
  PutPart(_title->Owner(), {0, TOP - 64}, {780, 70});
  PutPart(_closeButton->Owner(), {-460, TOP - 68}, {92, 92});
  PutPart(_infoButton->Owner(), {460, TOP - 68}, {92, 92});
  for (int i = 0; i < MOST_OPTIONS; i++) {
    _batchOptions[i]->Group = _group;
    PutPart(_batchOptions[i]->Owner(), {float(i - 1) * (TAB_WIDTH + GAP), TOP - 180}, {TAB_WIDTH, 90});
  }
  PutPart(_maxFusionText->Owner(), {0, TOP - 270}, {600, 50});
  PutPart(_fuseButton->Owner(), {0, -TOP + 170}, {500, 150});
  for (const auto& [icon, x] :
       {std::pair(_creatureIconLeft, -400.0f), std::pair(_creatureIconRight, 400.0f)}) {
    PutPart(icon->Owner(), {x, -TOP + 170}, {236, 290});
    icon->Owner().LocalScale = Engine::Vector3(1, 1, 1) * 0.85f;
  }
  for (const auto& text : {_title, _maxFusionText}) {
    text->Alignment = Engine::TextAlignment::Centre;
    text->IsRaycastTarget = false;
  }
  _title->FontSize = 52;
  _maxFusionText->FontSize = 34;
}

void CharacterSheetMultiFusion::OnEnabled() {
  _open = OpenPanel([this] { Close(); });
  Follow(*_fuseButton);
  _listeners.Add(_closeButton->Clicked, this, &CharacterSheetMultiFusion::Close);
  _listeners.Add(_infoButton->Clicked, this, &CharacterSheetMultiFusion::ShowPopupInfo);
  for (const auto& option : _batchOptions) {
    _listeners.Add(option->Changed, [this, option](bool isOn) {
      if (!isOn) return;
      const auto config = GetConfiguration<MultiFusionConfiguration>();
      const auto place = size_t(std::ranges::find(_batchOptions, option) - _batchOptions.begin());
      if (config && place < config->BatchingOptions.size()) Choose(config->BatchingOptions[place]);
    });
  }
  _listeners.Add(EventDelegate::CreatureMultiFusedEvent, this, &CharacterSheetMultiFusion::OnAnswered);
  _listeners.Add(EventDelegate::RewardCollectFinished, [this](const auto&...) { Refresh(); });
}

void CharacterSheetMultiFusion::OnDisabled() { _open = {}; }

// --- Opening and closing

void CharacterSheetMultiFusion::OpenMultiFusionPanel() {
  const auto config = GetConfiguration<MultiFusionConfiguration>();
  if (!config || config->BatchingOptions.empty()) {
    return LogWrapper::LogError("Batch options data invalid");
  }
  Owner().SetActive(true);
  _title->SetText(Localize("IDS_MULTI_FUSION"));
  const std::vector<int32_t>& options = config->BatchingOptions;
  for (size_t i = 0; i < _batchOptions.size(); i++) {
    _batchOptions[i]->Owner().SetActive(i < options.size());
    if (i >= options.size()) continue;
    SetLabel(*_batchOptions[i], "x" + std::to_string(options[i]));
  }
  _batchOptions.front()->SetIsOnSilently(true);
  EventDelegate::FireOpenMultiFusionMenuEvent();
  EventDelegate::FireHideOrShowGenericDnaPanel(false);
  Choose(options.front());
}

void CharacterSheetMultiFusion::Close() {
  Owner().SetActive(false);
  EventDelegate::FireMaxFusionTimesChangedEvent(1);
  EventDelegate::FireCloseMultiFusionMenuEvent();
  EventDelegate::FireHideOrShowGenericDnaPanel(true);
}

void CharacterSheetMultiFusion::ShowPopupInfo() {
  PopupInfo::Tell(Localize("IDS_MULTI_FUSION"), Localize("IDS_MULTI_FUSION_INFO"));
}

// --- Fusing

// What hinders so many is told at once.
void CharacterSheetMultiFusion::Choose(int64_t times) {
  _batchCurrentValue = times;
  EventDelegate::FireBatchOptionChangedEvent(times);
  EventDelegate::FireMaxFusionTimesChangedEvent(times);
  Refresh();
  if (!FusionUtil::MessageFor(LockState()).empty()) ProcessErrorMessage(LockState(), times);
}

void CharacterSheetMultiFusion::Refresh() {
  const Ptr<Recipe> recipe = CharacterSheetModel::Instance().Recipe;
  if (!recipe) return;
  ShowFusion(_batchCurrentValue);
  _maxFusionText->SetText(Localize("IDS_MAX_FUSION", {FusionRules::CountAffordable(*recipe)}));
}

void CharacterSheetMultiFusion::OnPressed() {
  if (!BeginFusion(_batchCurrentValue)) return Refresh();
  MultiFusionCreature_Request request;
  request.CreatureUID = _recipe->Result.Guid;
  request.FusionTimes = _batchCurrentValue;
  Ask(std::move(request)).Forget();
}

void CharacterSheetMultiFusion::OnAnswered(const Ptr<MultiFusionCreature_Response>& response) {
  if (!HasFused(*response, _batchCurrentValue)) return;
  const std::vector<MultiFusionTierData> steps = response->GetTierSteps();
  const int64_t tier = response->GetHighestTierAndDnaTotalData().Tier;
  StartFlow(tier, *response);
  EventDelegate::FireMultiFusionSuccessEvent();
  if (const auto bubbles = GetWorld().Find<FusionBubbles>()) {
    const int64_t before = _currentDnaAmount;
    bubbles->PlaySteps(steps, [before, tier] { FusionBubbles::FlyGain(before, tier); });
  }
}

}  // namespace Zal
