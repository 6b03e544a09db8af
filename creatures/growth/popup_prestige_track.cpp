#include "creatures/growth/popup_prestige_track.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/roster/creature_tracks.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "creatures/growth/popup_ability_swap.h"
#include "creatures/growth/popup_growth_info.h"
#include "creatures/growth/up_sale.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/prestige_benefits.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/scene/routine.h"
#include "events/creature_sheet_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"

namespace Zal {

using Rules = CreaturePrestigeHelper;

namespace {

constexpr Key<std::string> CREATURE_UNIQUE_ID = "cuid";  // the species' GUID
constexpr float TIME_FOR_BOUGHT_LEVEL = 1;               // before the next one comes into view

void Replace(const std::string& creature, int32_t ability) {
  PrestigeAbilitySwap_Request request;
  request.CreatureUniqueID = creature;
  request.ReplacementIndex = ability;
  Ask(request).Forget();
}

}  // namespace

PopupPrestigeTrack::PopupPrestigeTrack() : TrackPopup("prestige track", PopupGrowthInfo::PRESTIGE_ID) {}

void PopupPrestigeTrack::OpenFor(const Creature& creature) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(CREATURE_UNIQUE_ID, creature.CreatureDataId);
  parameters->addParam(PopupParameters::OVERRIDE_SORTING_LAYER, "MenuOverlay");
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupPrestigeTrack::SetPopupParameters(const Parameters& parameters) {
  const auto id = parameters.getParam(CREATURE_UNIQUE_ID);
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(id);
  if (!creature || !creature->Data) return LogWrapper::LogError("No prestige for a creature like " + id);
  const auto track = creature->Data->PrestigeConfig.GetNoWarning();
  Begin(id, track ? track->GetCreaturePrestigeLevelDatas().size() : 0, creature->CreaturePrestigeLevel);
}

TrackStepView PopupPrestigeTrack::ViewOf(size_t step) const {
  const CreatureStaticData& species = *Shown().Data;
  const auto place = static_cast<int32_t>(step);
  const auto level = Rules::GetCreaturePrestigeLevelDataByLvl(species, place + 1);
  TrackStepView view;
  view.State = Localize("IDS_PRESTIGE_LEVEL", {place + 1});
  if (level->PrestigeBenefitData) view.Rewards = {Abilities().RewardOf(*level->PrestigeBenefitData)};
  if (place < Shown().CreaturePrestigeLevel) {
    view.Level = Localize("IDS_MILESTONE_OWNED");
    if (level->PrestigeBenefitData.As<AbilitySwapBenefitData>())
      view.ButtonLabel = Localize("IDS_ABILITY_SWAP_AGAIN");
  } else if (place == Shown().CreaturePrestigeLevel) {
    view.Level = Localize("IDS_CREATURE_LEVEL", {level->UnlockLevel});
    view.Costs = ResourceCost::MergeResourceCosts(level->UnlockCost);
    std::ranges::stable_sort(view.Costs, std::greater(), [](const Ptr<ResourceCost>& cost) {
      return RankOfCatalyst(*cost->GetResourceTypeData());
    });
    view.Dna = level->GetDnaResourceCost(species);
    view.IsInteractable = Shown().Level >= level->UnlockLevel;
    view.ButtonLabel = Localize("IDS_ABILITY_UNLOCK");
  }
  return view;
}

void PopupPrestigeTrack::Buy(size_t step) {
  const int32_t target = static_cast<int32_t>(step) + 1;
  const auto level = Rules::GetCreaturePrestigeLevelDataByLvl(*Shown().Data, target);
  const auto swap = level->PrestigeBenefitData.As<AbilitySwapBenefitData>();
  if (target <= Shown().CreaturePrestigeLevel) {
    if (swap) ChooseReplaced(*swap, [id = Shown().CreatureDataId](int32_t place) { Replace(id, place); });
    return;
  }
  if (!Rules::CanPurchaseLevel(*Shown().Data, target)) return TellWhatIsMissing(*level);
  if (!swap) return void(Start(Purchase(target, std::nullopt)));
  ChooseReplaced(*swap, [popup = Engine::Ref(*this), target](int32_t place) {
    if (popup) popup->Start(popup->Purchase(target, place));
  });
}

void PopupPrestigeTrack::ChooseReplaced(const AbilitySwapBenefitData& benefit,
                                        std::function<void(int32_t)> whenChosen) {
  PopupAbilitySwap::Open(Shown(), benefit.GetBenefitValue(), std::move(whenChosen));
}

Engine::Routine PopupPrestigeTrack::Purchase(int32_t target, std::optional<int32_t> replaced) {
  const InputBlock wait("Prestige being bought");
  EventDelegate::FirePurchaseLevelStart();
  PurchasePrestigeLevel_Request request;
  request.CreatureUniqueID = Shown().CreatureDataId;
  request.TargetPrestigeLevel = target;
  const auto answer = co_await Ask(request);
  Refresh();
  if (HasSucceeded(answer)) {
    if (replaced) Replace(request.CreatureUniqueID, *replaced);
    AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Prestige_Up"));
    co_await Celebrate(Shown().CreaturePrestigeLevel - 1, TIME_FOR_BOUGHT_LEVEL);
    EventDelegate::FirePurchaseLevelAnimationDone();
  } else {
    EventDelegate::TellFailure();
  }
}

void PopupPrestigeTrack::TellWhatIsMissing(const CreaturePrestigeLevelData& level) {
  auto missing = ResourceCost::MergeResourceCosts(level.UnlockCost);
  std::erase_if(missing, [](const Ptr<ResourceCost>& cost) { return cost->CanBuy(); });
  const auto isCatalyst = [](const auto& cost) { return RankOfCatalyst(*cost->GetResourceTypeData()) > 0; };
  const auto catalyst = std::ranges::find_if(missing, isCatalyst);
  if (catalyst != missing.end()) return OfferRecycling(*catalyst);
  const auto [dna, amount] = level.GetDnaResourceCost(*Shown().Data);
  const int64_t lacking = dna ? amount - ResourceManager::Instance().GetCurrencyAmount(dna->TypeId) : 0;
  if (lacking > 0) return TellOfDna("IDS_NEED_MORE_DNA_DESC", dna, lacking);
  UpSale::CanPayOrOffer(missing, {TrackingContextType::Lab, TrackingSubContextType::Prestige});
}

void PopupPrestigeTrack::WhenClosed() { EventDelegate::FirePrestigeTrackPopupClosed(); }

}  // namespace Zal
