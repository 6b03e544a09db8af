// The live events of tours: the month's theme, and the week's chain of battles.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/battles/pve_battle_data.h"
#include "data/records/events/creature_events.h"
#include "data/records/store/cost_object.h"

namespace Zal {

struct TourEvent : Orvex::GlimraEvent {
  std::string ThemeLoc;  // a localisation key
  std::string BannerImageCdnPath;

  std::string GetDescription() const override { return "Event for the Tour monthly parameters"; }
  void Describe(Fields& fields) override;
};

struct TourBattleDataObject : Orvex::GlimraObject {
  Ptr<CreatureStaticListDataObject> EnemyTeam;
  bool IsSinglePlayerRaidBoss = false;
  // These don't count for a boss.
  KillCount WinCondition = KillCount::FOUR;
  KillCount LoseCondition = KillCount::FOUR;

  void Describe(Fields& fields) override;
};

struct MissionNodeRewardObject : Orvex::GlimraObject {
  DataLink<Zal::RewardData> RewardData;
  bool ShowInWidget = false;

  // The reward is to be shown, and can be.
  bool GetShowInWidget() const;
  bool WillShowBattlePassXp() const;
  void Describe(Fields& fields) override;
};

// How strong the opponents are.
struct OpponentScalingObject : Orvex::GlimraObject {
  int32_t AttackAeps = 0;  // boost levels of each creature
  int32_t HealthAeps = 0;
  int32_t SpeedAeps = 0;
  int32_t MilestoneLevel = 0;  // not in use, like the next one
  int32_t PrestigeLevel = 0;
  bool ScaleRelative = true;  // to the player's creatures
  int32_t CreatureLevelSet = 0;
  int32_t CreatureLevelOffset = 0;

  // Within the levels that creatures have.
  int32_t GetOpponentCreatureLevel(int32_t scalingLevel) const;
  void Describe(Fields& fields) override;
};

struct TourBattleNodeObject : Orvex::GlimraObject {
  Ptr<TourBattleDataObject> BattleData;
  std::vector<Ptr<MissionNodeRewardObject>> RewardObject;
  Ptr<OpponentScalingObject> ScalingObject;
  int32_t NodeIndex = 0;  // not part of the data

  bool AnyRewardShownInWidget() const;
  void Describe(Fields& fields) override;
};

struct TourBattleEvent : Orvex::GlimraEvent {
  enum class ReplayReviveSetting { Replay, Revive };

  std::string TitleLoc;  // localisation keys
  std::string DescriptionLoc;
  std::vector<Ptr<TourBattleNodeObject>> BattleNodeList;  // in the order in which they are fought
  Ptr<CreatureListObject> PlayerCreaturePool;
  // How many of the player's best creatures set the level of the opponents.
  int32_t NbOfCreaturesUsedInScalingCalculation = 6;
  Ptr<ResourceCostObject> ReplayCost;
  ReplayReviveSetting ReplayRevive = ReplayReviveSetting::Replay;

  // Numbers the nodes. To be called before the event is used.
  void Initialize();
  std::string GetDescription() const override { return "Event for the weekly Tour battles"; }
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(TourBattleEvent::ReplayReviveSetting);

}  // namespace Zal
