// The rule of a live event that lets only some species take part, or keeps some out.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/battles/tournament_rule_data.h"

namespace Zal {

enum class CreatureListType { Included, Excluded };
EnumerationNames NamesOf(CreatureListType);

struct CreatureStaticListDataObject : Orvex::GlimraObject {
  std::vector<DataLink<Zal::CreatureStaticData>> CreatureStaticData;

  void Describe(Fields& fields) override;
};
// The species of all lists, each once.
std::vector<DataLink<CreatureStaticData>> MergeLists(
    const std::vector<Ptr<CreatureStaticListDataObject>>& lists);

struct TournamentCreaturesRuleObject : Orvex::GlimraObject, IBaseTournamentData, ITournamentRuleData {
  CreatureListType ListType = CreatureListType::Included;
  std::vector<Ptr<CreatureStaticListDataObject>> CreatureList;
  // Players read a text of its own instead of the list.
  bool HideCreatureList = false;
  std::string CustomDescriptionString;  // that text's localisation key

  std::vector<DataLink<CreatureStaticData>> GetCreatureList() const { return MergeLists(CreatureList); }
  // Their names in the player's language, in the order of their keys.
  std::vector<std::string> CreaturesNameList() const;

  std::string AnalyticName() const override { return "Creatures"; }
  std::string AnalyticDetails() const override { return AnalyticName(); }
  std::string Title() const override;
  std::string Description() const override { return Title(); }
  std::string LongDescription() const override;
  std::optional<AssetIdentifier> Icon() const override;
  bool IsCreatureValid(const ICreature& creature) const override;

  void Describe(Fields& fields) override;

 private:
  std::string GenerateCustomString(std::string_view id) const;
};

}  // namespace Zal
