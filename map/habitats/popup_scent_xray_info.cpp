#include "map/habitats/popup_scent_xray_info.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "map/habitats/continental_creatures_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/previews/creature_hint.h"

namespace Zal {

// --- Chances

namespace {

int32_t Sum(const DayWeights& weights) { return weights.Dawn + weights.Day + weights.Dusk + weights.Night; }

// Adds the bucket's creatures, which share this many percent.
void AddChances(IRadarBucket& bucket, double percent, SpawnChances::Chances& chances) {
  const auto& weights = bucket.GetBucketWeights(ContinentalCreaturesManager::Instance().GetPlayerContinent());
  double total = 0;
  for (const Ptr<IBucketWeight>& weight : weights) total += Sum(weight->GetWeights());
  if (total <= 0) return;
  for (const Ptr<IBucketWeight>& weight : weights) {
    const Ptr<CreatureStaticData> species = weight->GetDino();
    const bool isKnown =
        std::ranges::any_of(chances, [&](const auto& chance) { return chance.first == species; });
    if (species && !isKnown) chances.emplace_back(species, Sum(weight->GetWeights()) / total * percent);
  }
}

SpawnChances::Chances Sorted(SpawnChances::Chances chances) {
  std::ranges::stable_sort(chances, [](const auto& a, const auto& b) {
    return std::pair(a.second, -a.first->Rarity()->OrderingPriority) <
           std::pair(b.second, -b.first->Rarity()->OrderingPriority);
  });
  return chances;
}

}  // namespace

SpawnChances::Chances SpawnChances::OfGuaranteed(const PheromoneData& scent) {
  Chances chances;
  const bool isSure = scent.GuaranteedPick && !scent.GuaranteedPick->Buckets.empty();
  if (const Ptr<RadarBucket> bucket = isSure ? scent.GuaranteedPick->Buckets[0].Bucket.Get() : nullptr)
    AddChances(*bucket, 100, chances);
  return Sorted(chances);
}

SpawnChances::Chances SpawnChances::OfOthers(const PheromoneData& scent) {
  Chances chances;
  for (const auto& [_, type] : DataManager::Instance().Data.RadarTypeBucket.Dictionary()) {
    if (!Orvex::EqualsIgnoringCase(type->Type, scent.DefaultType)) continue;
    const double total = type->GetTotalWeight();
    for (const Ptr<IBucketOdds>& odds : type->GetBucketList()) {
      const Ptr<IRadarBucket> bucket = odds->GetBucket();
      if (bucket && total > 0) AddChances(*bucket, odds->GetWeight() / total * 100, chances);
    }
    break;
  }
  return Sorted(chances);
}

std::string SpawnChances::ToText(double percent) {
  if (percent >= 100) return InPercent(100);
  return percent < 1 ? InPercent("<1") : InPercent(Orvex::Format("{0:0.00}", percent));
}

// --- The popup

void PopupScentXRayInfo::OpenPopup(const Ptr<PheromoneData>& scent) {
  if (!scent) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PHEROMONE_DATA, scent);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupScentXRayInfo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_guaranteedText", _guaranteedText);
  fields("_guaranteedCards", _guaranteedCards);
  fields("_descriptionText", _descriptionText);
  fields("_additionalCards", _additionalCards);
  fields("_textExplanationCell", _textExplanationCell);
  fields("_closeButton", _closeButton);
}

void PopupScentXRayInfo::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _topBar = InputBlock("Chances of a scent", {"TopBar"});
}

void PopupScentXRayInfo::SetPopupParameters(const Parameters& parameters) {
  const auto scent = parameters.getParam(PHEROMONE_DATA);
  if (!scent) return ClosePopup();
  _title->SetText(Localize(scent->LocalizedName));
  // What lives where the player is can't be listed.
  const bool isListed = !scent->WillExtendTypeWithGeneric;
  const auto show = [this, isListed](const Ref<Text>& title, const Ref<Engine::SceneObject>& list,
                                     const SpawnChances::Chances& chances) {
    title->Owner().SetActive(isListed && !chances.empty());
    list->SetActive(isListed && !chances.empty());
    ShowCards(list, chances);
  };
  _guaranteedText->SetText(Localize("IDS_MINIMUM_SCENT_GUARANTEED"));
  show(_guaranteedText, _guaranteedCards, SpawnChances::OfGuaranteed(*scent));
  constexpr int32_t USUAL_RATE = 120;
  _descriptionText->SetText(Localize(scent->SpawnRate < USUAL_RATE ? "IDS_SCENT_XRAY_ADDITIONAL_SPAWNS_DESC1"
                                                                   : "IDS_SCENT_XRAY_ADDITIIONAL_SPAWNS_DESC",
                                     {scent->SpawnRate}));
  show(_descriptionText, _additionalCards, SpawnChances::OfOthers(*scent));
  _textExplanationCell->Owner().SetActive(!isListed);
  _textExplanationCell->SetText(Localize("IDS_SCENT_XRAY_LOCAL_CREATURES"));
}

void PopupScentXRayInfo::ShowCards(const Ref<Engine::SceneObject>& list,
                                   const SpawnChances::Chances& chances) const {
  for (const auto& [species, percent] : chances) {
    CreatureCard& card = Engine::Instantiate(_rewardDinoCard, &*list);
    card.ShowSpecies(*species, CardLook::Owned);
    card.ShowLine(CreatureCard::Line::Level);
    card.LevelText->SetText(SpawnChances::ToText(percent));
    const auto tell = [known = species] { CreatureHint::ShowTooltip(known); };
    card.TapAndHold->Setup(tell, tell);
  }
}

}  // namespace Zal
