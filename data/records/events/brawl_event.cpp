#include "data/records/events/brawl_event.h"

#include "data/records/events/tournament_creatures_rule_object.h"

namespace Zal {

void BrawlDataObject::Describe(Fields& fields) {
  fields("rn", Name);
  fields("rd", Description);
  fields("bppd", BrawlPosPassives);
}

void BrawlEvent::Describe(Fields& fields) {
  fields("bd", BrawlData);
  fields("tcrdd", CreaturesRule);
}

void BrawlCrestConversionEvent::Describe(Fields& fields) {
  fields("bsn", BrawlSeasonNumber);
  fields("cr", ConversionRate);
  fields("ic", IgnoreConversion);
}

Ptr<IBrawlPosPassive> BrawlDataObject::GetFrontRowPassive() const {
  return BrawlPerk::FindFrontRow({BrawlPosPassives.begin(), BrawlPosPassives.end()});
}

Ptr<IBrawlPosPassive> BrawlDataObject::GetBackRowPassive() const {
  return BrawlPerk::FindBackRow({BrawlPosPassives.begin(), BrawlPosPassives.end()});
}

bool BrawlDataObject::IsValid(const std::string& errorPrefix) const {
  bool areValid = true;
  for (const auto& passive : BrawlPosPassives) {
    areValid = passive && passive->IsValid(errorPrefix) && areValid;
  }
  return areValid;
}

bool BrawlEvent::IsValid() const {
  return !BrawlData || BrawlData->IsValid("BrawlEvent \"" + TemporalName + "(" + TrackingId + ")\"");
}

std::vector<Ptr<IBrawlPosPassive>> BrawlEvent::GetBrawlPosPassives() const {
  return BrawlData ? BrawlData->GetBrawlPosPassives() : std::vector<Ptr<IBrawlPosPassive>>();
}

Ptr<ITournamentRuleData> BrawlEvent::GetCreatureRules() const { return CreaturesRule; }

Ptr<IBrawlPosPassive> BrawlEvent::GetFrontRowPassive() const {
  return BrawlData ? BrawlData->GetFrontRowPassive() : nullptr;
}

Ptr<IBrawlPosPassive> BrawlEvent::GetBackRowPassive() const {
  return BrawlData ? BrawlData->GetBackRowPassive() : nullptr;
}

}  // namespace Zal
