// A live event in which all players fill one counter together. Whoever has given his own share gets a reward for each
// milestone that they reach, also after the counter has closed.
#pragma once
#include "data/records/achievements/resource_requirements.h"
#include "data/records/battles/game_mode.h"
#include "data/records/events/big_offer_layout.h"
#include "data/records/events/tournament_creatures_rule_object.h"
#include "data/records/events/tournament_rule_objects.h"
#include "data/records/store/product_object.h"

namespace Zal {

enum class CommunityEventType { DartCreatures, OpenIncubators, ResourceTransformation, WinBattles };
EnumerationNames NamesOf(CommunityEventType);
enum class ResourceTransformationType { ResourceCollected, ResourceSpent };
EnumerationNames NamesOf(ResourceTransformationType);

EnumerationNames NamesOf(GameMode);
struct GameModeRuleObject : Orvex::GlimraObject {
  std::vector<GameMode> AllowedGameModes;
  void Describe(Fields& fields) override;
};

struct CommunityMilestoneObject : Orvex::GlimraObject {
  int64_t MilestoneGoalAmount = 0;  // of all players together
  Ptr<RewardProductObject> RewardItem;
  void Describe(Fields& fields) override;
};

struct CommunityEventObject : Orvex::GlimraObject {
  CommunityEventType EventType{};
  std::string UniqueCounterId;               // empty for a counter of its own each time that the event comes
  std::string TitleLocId, DescriptionLocId;  // localisation keys
  // How it works; empty for the title and a text that fits all events.
  std::string RestrictionsGoalTitleLocId, RestrictionsGoalDescriptionLocId;
  std::string RestrictionsDescriptionLocId;    // what counts; empty for the description
  std::string BannerImageCDN, PopupsImageCDN;  // on the content network
  Ptr<BigOfferImageObject> RestrictionImage;
  int64_t PlayerMinimumRequirement = 0;                       // his own share
  std::vector<Ptr<CommunityMilestoneObject>> MilestoneSteps;  // the lowest first
  // --- What counts
  DataLink<Zal::ResourceTypeData> ResourceTypeData;
  Zal::ResourceTransformationType ResourceTransformationType{};
  std::vector<CollectingIncubatorRequirement::IncubatorType> AllowedIncubatorTypes;  // empty for all
  Ptr<GameModeRuleObject> GameModeRule;  // of won battles; none for all
  bool ScentRestriction = false;         // only creatures that a scent has drawn
  bool UseCreatureFilters = false;       // without it, there must be none
  int32_t MinFilterCreatures = 1;        // of the team that wins
  Ptr<TournamentRarityRuleObject> RarityFilter;
  Ptr<TournamentClassOnlyRuleObject> ClassOnlyFilter;
  Ptr<TournamentClassForbiddenRuleObject> ClassForbiddenFilter;
  Ptr<TournamentCreaturesRuleObject> CreaturesFilter;

  bool HasCreatureConstraints() const;
  bool DoesCreatureMatchFilters(const ICreature& creature) const;
  bool IsDartedCreatureValid(const ICreature& creature, bool isFromScent) const;
  bool IsGameModeValid(GameMode mode) const;
  // Whether not everything counts.
  bool HasRestrictions() const;
  void Describe(Fields& fields) override;
};

struct CommunityEvent : Orvex::GlimraEvent {
  Ptr<Zal::CommunityEventObject> CommunityEventObject = New<Zal::CommunityEventObject>();

  std::string CounterId() const;
  // Milliseconds since 1970. Then a quarter of the event is left for collecting.
  int64_t CounterEnd() const;
  // Logs what its author has mixed up.
  bool IsValid() const;
  std::string GetDescription() const override { return "This is a Glimra CommunityEvent"; }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
