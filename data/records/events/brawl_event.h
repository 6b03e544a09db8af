// The live events of brawls: one that runs a brawl, and one that exchanges the crests of a past season.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/battles/brawl_data.h"

namespace Zal {

struct ITournamentRuleData;
struct TournamentCreaturesRuleObject;

struct BrawlPosPassiveDataObject : Orvex::GlimraObject, BrawlPerk {
  std::string GetPerkPositionLoc() const override {
    return ChooseByRow("IDS_FRONT_ROW_PERK", "IDS_BACK_ROW_PERK");
  }
  std::string GetPerkPositionDescLoc() const override {
    return ChooseByRow("IDS_FRONT_ROW_PERK_DESC", "IDS_BACK_ROW_PERK_DESC");
  }

  void Describe(Fields& fields) override { DescribePerk(fields); }
};

struct BrawlDataObject : Orvex::GlimraObject, IBrawlData {
  std::string Name;         // a localisation key
  std::string Description;  // another one
  std::vector<Ptr<BrawlPosPassiveDataObject>> BrawlPosPassives;

  std::string GetBrawlName() const override { return Name; }
  std::string GetBrawlDesc() const override { return Description; }
  std::vector<Ptr<IBrawlPosPassive>> GetBrawlPosPassives() const override {
    return {BrawlPosPassives.begin(), BrawlPosPassives.end()};
  }
  Ptr<IBrawlPosPassive> GetFrontRowPassive() const override;
  Ptr<IBrawlPosPassive> GetBackRowPassive() const override;
  // Checks all passives.
  bool IsValid(const std::string& errorPrefix) const override;

  void Describe(Fields& fields) override;
};

class BrawlEvent : public Orvex::GlimraEvent {
 public:
  Ptr<BrawlDataObject> BrawlData;
  Ptr<TournamentCreaturesRuleObject> CreaturesRule;  // none when all creatures may take part

  bool IsValid() const;
  bool IsRunning() const { return Actual.IsActive(); }
  std::string GetTrackingId() const { return TrackingId; }
  Ptr<IBrawlData> GetBrawlData() const { return BrawlData; }
  // An event without data answers nothing to the rest.
  std::string GetBrawlTitle() const { return BrawlData ? BrawlData->Name : ""; }
  std::string GetBrawlDescription() const { return BrawlData ? BrawlData->Description : ""; }
  std::vector<Ptr<IBrawlPosPassive>> GetBrawlPosPassives() const;
  Ptr<ITournamentRuleData> GetCreatureRules() const;
  Ptr<IBrawlPosPassive> GetFrontRowPassive() const;
  Ptr<IBrawlPosPassive> GetBackRowPassive() const;

  std::string GetDescription() const override { return "Event for Brawl through Quenlow"; }

  void Describe(Fields& fields) override;
};

struct BrawlCrestConversionEvent : Orvex::GlimraEvent {
  int32_t BrawlSeasonNumber = 0;
  int32_t ConversionRate = 0;     // of crests to soft currency
  bool IgnoreConversion = false;  // nothing is exchanged

  std::string GetDescription() const override { return "Event for Brawl Crest Conversion through Quenlow"; }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
