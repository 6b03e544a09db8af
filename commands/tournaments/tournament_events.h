// The two kinds of live events that are tournaments: the classic one links an authored tournament, the second carries
// everything itself.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "data/records/events/tournament_creatures_rule_object.h"
#include "data/records/events/tournament_data_object.h"
#include "data/records/events/tournament_rule_objects.h"

namespace Zal {

// Two shapes of tournament event answer the same ITournamentEvent questions, so callers needn't
// know which one they hold. TournamentEvent keeps settings and rule objects itself and reaches its
// TournamentData through a link, while TournamentEventV2 hands the questions on to the
// TournamentObject that it owns. GetSettings returns a reference into the event or its
// TournamentObject, so it lasts no longer than they do.
class TournamentEvent : public ITournamentEvent {
 public:
  // Raises the takedowns for this kind alone; a TournamentObject keeps what TournamentSettings
  // starts with.
  TournamentEvent() { Settings.NumberOfTakedowns = 9999; }

  TournamentSettings Settings;
  int64_t Ai = 0;  // above 0 the computer may step in
  DataLink<Zal::TournamentData> TournamentData;
  Ptr<Zal::TournamentAbilityRuleObject> TournamentAbilityRuleObject;
  Ptr<Zal::TournamentAttributeRuleObject> TournamentAttributeRuleObject;
  Ptr<Zal::TournamentBalanceTeamRuleObject> TournamentBalanceTeamRuleObject;
  Ptr<Zal::TournamentCreaturesRuleObject> TournamentCreaturesRuleObject;

  std::string GetDescription() const override { return "Tournament Event"; }
  const TournamentSettings& GetSettings() const override { return Settings; }
  Ptr<ITournamentData> GetTournamentData() const override { return TournamentData.GetNoWarning(); }
  // Turns the number into a yes or no: 1 gives true, while 0 and -1 give false.
  bool GetAi() const override { return Ai > 0; }
  // The authored ones come first.
  Rules GetRules() const override;
  TeamRules GetTeamRules() const override;
  void Describe(Fields& fields) override;

 protected:
  std::vector<DataLink<RarityStaticData>> GetRaritiesAllowed() const override;
};

// NoRule comes first and is the default in TournamentObject, where the other rules are pointers
// and this one is a plain value.
enum class HybridRules { NoRule, HybridForbidden, HybridOnly };
EnumerationNames NamesOf(HybridRules);

struct TournamentObject : Orvex::GlimraObject {
  TournamentSettings Settings;
  bool Ai = false;  // the computer may step in
  Ptr<TournamentAbilityRuleObject> AbilityRule;
  Ptr<TournamentAttributeRuleObject> AttributeRule;
  Ptr<TournamentBalanceTeamRuleObject> BalanceTeamRule;
  Ptr<TournamentClassForbiddenRuleObject> ClassForbiddenRule;
  Ptr<TournamentClassOnlyRuleObject> ClassOnlyRule;
  Ptr<TournamentCreaturesRuleObject> CreaturesRule;
  Ptr<TournamentRarityRuleObject> RarityRule;
  HybridRules HybridRule = HybridRules::NoRule;

  bool IsValid(const std::string& errorPrefix) const;
  void Describe(Fields& fields) override;
};

class TournamentEventV2 : public ITournamentEvent {
 public:
  // Never none, so that nobody has to ask.
  Ptr<TournamentObject> Tournament = New<TournamentObject>();
  Ptr<TournamentDataObject> TournamentData;

  std::string GetDescription() const override { return "Event for tournament V2 through Quenlow"; }
  bool IsValid() const override;
  // Goes through Tournament without a check, as GetAi does, so whoever replaces Tournament must
  // put another object there and not null. References handed out earlier belong to the old object.
  const TournamentSettings& GetSettings() const override { return Tournament->Settings; }
  Ptr<ITournamentData> GetTournamentData() const override { return TournamentData; }
  bool GetAi() const override { return Tournament->Ai; }
  Rules GetRules() const override;
  TeamRules GetTeamRules() const override;
  void Describe(Fields& fields) override;

 protected:
  std::vector<DataLink<RarityStaticData>> GetRaritiesAllowed() const override;
};

}  // namespace Zal
