#include "data/records/events/objective_item.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/params/callback.h"
#include "core/params/parameters.h"
#include "data/framework/running_game.h"
#include "data/records/resources/resource_kinds.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"

namespace Zal {

void ObjectiveItem::Describe(Fields& fields) {
  fields("titl", Title);
  fields("desc", Description);
  fields("cont", ContributionLoc);
  fields("ocont", OwnContributionLoc);
}

void ObjectiveResource::Describe(Fields& fields) {
  fields("rtd", ResourceData);
  fields("ra", ResourceAmount);
  ObjectiveItem::Describe(fields);
}

void ObjectiveCollectDnaData::Describe(Fields& fields) {
  fields("da", DnaAmount);
  ObjectiveItem::Describe(fields);
}

void ObjectiveCollectDnaRarityData::Describe(Fields& fields) {
  fields("r", Rarity);
  ObjectiveCollectDnaData::Describe(fields);
}

void ObjectiveCreateOrEvolveData::Describe(Fields& fields) {
  fields("nc", NbOfCreature);
  ObjectiveItem::Describe(fields);
}

void ObjectiveFuseDnaData::Describe(Fields& fields) {
  fields("fda", FusedDnaAmount);
  ObjectiveItem::Describe(fields);
}

void ObjectiveDonateData::Describe(Fields& fields) {
  fields("dd", DnaDonate);
  ObjectiveItem::Describe(fields);
}

void ObjectiveSanctuaryCreatureCareData::Describe(Fields& fields) {
  fields("ia", ItemAmount);
  ObjectiveItem::Describe(fields);
}

void ObjectiveCollectSupplyDropData::Describe(Fields& fields) {
  fields("sda", SupplyDropAmount);
  ObjectiveItem::Describe(fields);
}

void ObjectiveDroneBullseyeData::Describe(Fields& fields) {
  fields("nb", NbOfBullseye);
  ObjectiveItem::Describe(fields);
}

void ObjectiveOpenIncubatorData::Describe(Fields& fields) {
  fields("ni", NbOfIncubator);
  ObjectiveItem::Describe(fields);
}

void ObjectivePlayBattleData::Describe(Fields& fields) {
  fields("nb", NbOfBattle);
  ObjectiveItem::Describe(fields);
}

void ObjectivePlayBattleWithTakedownData::Describe(Fields& fields) {
  fields("nt", NbOfTakedown);
  ObjectivePlayBattleData::Describe(fields);
}

void ObjectiveTakedownData::Describe(Fields& fields) {
  fields("nt", NbOfTakedown);
  ObjectiveItem::Describe(fields);
}

void ObjectiveItem::SetLocalizationKeys(const std::string& name, const std::string& contributionName) {
  Title = "IDS_MISSION_" + name + "_TITLE";
  Description = "IDS_MISSION_" + name + "_DESC";
  ContributionLoc = "IDS_MISSION_CONTRIBUTOR_" + contributionName;
  OwnContributionLoc = "IDS_MISSION_CONTRIBUTOR_YOU_" + contributionName;
}

ObjectiveItem::MissionType ObjectiveCollectResourceData::MissionTypeValue() const {
  const Ptr<ResourceTypeData> resource = GetResourceTypeData();
  if (resource.As<CreatureDNAResource>()) return MissionType::CollectDna;
  const bool isDarts =
      resource.As<CurrencyResourceData>() && Orvex::ContainsIgnoringCase(resource->DevName, "dart");
  return isDarts ? MissionType::CollectDarts : MissionType::CollectCoins;
}

ObjectiveItem::MissionType ObjectiveSpendResourceData::MissionTypeValue() const {
  const bool isCare = bool(GetResourceTypeData().As<CaringResourceData>());
  return isCare ? MissionType::UseCaringResource : MissionType::FireDarts;
}

void ObjectivePlayCampaignBattle::OnObjectiveGoToPressed() const {
  const Callback<> goToCampaign = [] {
    EventDelegate::FireOpenMainMenu(MainMenuScene::Battle, "CampaignTabStart");
  };
  if (RunningGame::Current().GoesToCampaignUnasked()) return goToCampaign();
  const auto parameters = New<Parameters>();
  parameters->addParam<Callback<>>("OkCallback", goToCampaign);
  RunningGame::Current().ShowPopup("PopupDailyMissionGoToCampaign", parameters);
}

}  // namespace Zal
