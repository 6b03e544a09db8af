// What the team selection asks about the battle that it prepares: who the opponents are, whom the player may bring, and
// what it is called. Each kind of battle against the computer has a strategy of its own, and so have brawls. Answers are
// made anew each time, out of the game's data and the player's save.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/creatures/team_places.h"
#include "core/params/parameter_key.h"
#include "data/records/battles/brawl_data.h"
#include "data/records/battles/pve_battle_data.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

struct CampaignMissionData;
struct IPveChallengeData;
struct PVEChallengeProgression;

class PveInitializeStrategy : public Engine::Object {
 public:
  using Creatures = std::vector<Ptr<Creature>>;
  using Slots = std::vector<Ptr<ITeamSelectSlotData>>;
  // Under which the team selection is given one, as a Ptr<PveInitializeStrategy>.
  static constexpr Key<Ptr<PveInitializeStrategy>> PVE_INITIALIZATION_STRATEGY = "PveInitializationStrategy";

  virtual ~PveInitializeStrategy() = default;

  virtual std::string GetEventTitle() const = 0;
  // Under which his choice waits until he fights; empty where none does.
  virtual std::string GetId() const { return GetEventTitle(); }
  // Stands above the opponents.
  virtual std::string GetEventDescription() const = 0;
  // None for a brawl, and for a battle that isn't there.
  virtual Ptr<IPveBattleData> GetBattleData() const = 0;
  Creatures GetOpponentTeam() const;
  // The scene of the land on which they fight; the one of the player's arena, where nothing else is known.
  virtual std::string GetArena() const;
  // What the battle asks of the player's team; it may say less than there are slots.
  Slots GetPlayerSlots() const;
  // How many creatures the player brings.
  virtual int32_t GetPlayerCount() const;
  // With these creatures, or empty places.
  virtual bool MayBegin(const TeamPlaces& team) const { return Zal::MayBegin(team, GetPlayerSlots()); }
  virtual Creatures GetEligibleCreatures() const;
  // Only the species of a list may take part, whatever else the battle asks for.
  virtual bool HasListOfCreatures() const { return false; }
  // Species with whom he fought battles like this one, for the first time that he picks a team for it.
  virtual std::vector<std::string> GetFormerTeam() const { return {}; }
  // Other battles begin with the team of this one: who only looks at it changes nothing.
  virtual bool SharesTeam() const { return false; }
  // Whom the battle's rules name, and the player hasn't met.
  virtual Creatures GetUndiscoveredCreatures() const { return {}; }
  // What a place of the team is called, where that matters; a localisation key.
  virtual std::string GetPlaceName(int32_t /*index*/) const { return ""; }
  // What the team's rows give to those who stand in them, the front row's first; nothing where there are no rows.
  virtual std::vector<Ptr<IBrawlPosPassive>> GetRowPerks() const { return {}; }

  // Tells more about the battle.
  virtual void OnInfoButtonClicked() const = 0;
  // The player can afford an upgrade that lets the creature take part, or fight better.
  virtual bool ShouldShowCta(const Creature& /*creature*/, int32_t /*requiredLevel*/) const { return false; }
  // The player has tapped such a creature.
  virtual void HandleCTACreateOrEvolveClick(const Creature& /*creature*/) const {}

  // --- Where wounds stay from one battle to the next
  virtual bool ShowsHealth() const { return false; }
  // The dead can't fight. None for a creature that can't be brought back.
  virtual Ptr<IResourceCost> GetRestoreCost(const Creature& /*creature*/) const { return nullptr; }
  virtual void HandleRestoreClick(const Ptr<Creature>& /*creature*/) const {}

  // What the player is asked when he could bring more creatures; empty for nothing.
  virtual std::string GetSmallTeamWarning() const { return ""; }

  // The creatures as the battle's rules make them. Those that may not take part are left out.
  Creatures ClampCreatures(Creatures creatures) const;
};

// A tower on the map: the step that the player has reached.
class PveChallengeInitializeStrategy : public PveInitializeStrategy {
 public:
  PveChallengeInitializeStrategy(Ptr<IPveChallengeData> challenge, int64_t wins)
      : _challengeData(std::move(challenge)), _wins(wins) {}

  std::string GetEventTitle() const override;
  std::string GetId() const override { return ""; }  // several towers may have the same title
  std::string GetEventDescription() const override;
  Ptr<IPveBattleData> GetBattleData() const override;
  void OnInfoButtonClicked() const override;

 private:
  Ptr<IPveChallengeData> _challengeData;
  int64_t _wins;
};

class CampaignInitializeStrategy : public PveInitializeStrategy {
 public:
  explicit CampaignInitializeStrategy(Ptr<CampaignMissionData> mission) : _missionData(std::move(mission)) {}

  std::string GetEventTitle() const override;
  std::string GetId() const override { return MissionGuid(); }
  std::string GetEventDescription() const override;
  Ptr<IPveBattleData> GetBattleData() const override;
  std::string GetArena() const override;
  // Those that the player has only seen, too: he can make them.
  Creatures GetEligibleCreatures() const override;
  std::vector<std::string> GetFormerTeam() const override;
  bool SharesTeam() const override { return true; }
  void OnInfoButtonClicked() const override;
  bool ShouldShowCta(const Creature& creature, int32_t requiredLevel) const override;
  void HandleCTACreateOrEvolveClick(const Creature& creature) const override;

 private:
  std::string MissionGuid() const;
  // "Mission 3"
  std::string GetMissionNumber() const;
  // A line each, marked as met or open.
  std::vector<std::string> DescribeSpecialObjectives() const;

  Ptr<CampaignMissionData> _missionData;
};

}  // namespace Zal
