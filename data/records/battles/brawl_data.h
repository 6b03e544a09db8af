// A brawl: four against four, in two rows of two. Positions 0 and 1 are the front row, 2 and 3 the back row;
// who stands at some of them receives passives.
#pragma once
#include "data/records/record.h"

namespace Zal {

class IBrawlPosPassive {
 public:
  virtual ~IBrawlPosPassive() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual std::string GetPassiveNamesForTracking() const = 0;
  virtual Ptr<PassiveStaticData> GetFirstPerkPassive() const = 0;
  // Localisation keys, by the first position.
  virtual std::string GetPerkPositionLoc() const = 0;
  virtual std::string GetPerkPositionDescLoc() const = 0;
};

// What the perks of authored brawls and those of live events share.
struct BrawlPerk : IBrawlPosPassive {
  std::vector<DataLink<PassiveStaticData>> Passives;
  std::vector<int32_t> Positions;

  bool IsValid(const std::string& errorPrefix) const override;
  std::string GetPassiveNamesForTracking() const override;
  Ptr<PassiveStaticData> GetFirstPerkPassive() const override;

  // The first perk that reaches the row, or none.
  static Ptr<IBrawlPosPassive> FindFrontRow(const std::vector<Ptr<BrawlPerk>>& perks);
  static Ptr<IBrawlPosPassive> FindBackRow(const std::vector<Ptr<BrawlPerk>>& perks);

 protected:
  void DescribePerk(Fields& fields);
  // By the first position; nothing for one beyond the team.
  std::string ChooseByRow(const char* front, const char* back) const;
};

struct IBrawlData {
  virtual ~IBrawlData() = default;
  virtual std::string GetBrawlName() const = 0;
  virtual std::string GetBrawlDesc() const = 0;
  virtual std::vector<Ptr<IBrawlPosPassive>> GetBrawlPosPassives() const = 0;
  // The first passives that reach the row, or none.
  virtual Ptr<IBrawlPosPassive> GetFrontRowPassive() const = 0;
  virtual Ptr<IBrawlPosPassive> GetBackRowPassive() const = 0;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
};

struct BrawlData : Record, IBrawlData {
  struct BrawlPosPassiveData : Record, BrawlPerk {
    std::string GetPerkPositionLoc() const override {
      return ChooseByRow("IDS_4V4_ROWPERK_FRONT_TITLE", "IDS_4V4_ROWPERK_REAR_TITLE");
    }
    std::string GetPerkPositionDescLoc() const override {
      return ChooseByRow("IDS_4V4_ROWPERK_FRONT_DESC", "IDS_4V4_ROWPERK_REAR_DESC");
    }

    void Describe(Fields& fields) override { DescribePerk(fields); }
  };

  std::string Name = "IDS_PLACEHOLDER";
  std::string Description = "IDS_PLACEHOLDER";
  std::vector<Ptr<BrawlPosPassiveData>> BrawlPosPassives;

  std::string GetBrawlName() const override { return Name; }
  std::string GetBrawlDesc() const override { return Description; }
  std::vector<Ptr<IBrawlPosPassive>> GetBrawlPosPassives() const override {
    return {BrawlPosPassives.begin(), BrawlPosPassives.end()};
  }
  Ptr<IBrawlPosPassive> GetFrontRowPassive() const override {
    return BrawlPerk::FindFrontRow({BrawlPosPassives.begin(), BrawlPosPassives.end()});
  }
  Ptr<IBrawlPosPassive> GetBackRowPassive() const override {
    return BrawlPerk::FindBackRow({BrawlPosPassives.begin(), BrawlPosPassives.end()});
  }
  bool IsValid(const std::string& errorPrefix) const override;

  void Describe(Fields& fields) override;
};
using BrawlDataWrapper = AuthoredObjectWrapper<BrawlData>;

}  // namespace Zal
