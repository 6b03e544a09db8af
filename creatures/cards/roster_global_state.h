// What the collection and its cards share while the game runs: how creatures are sorted, which team is shown,
// whether it is being edited. Nothing of it is kept on the device or told to the server, but for the team itself, which is
// the player's own. Main thread only.
//
//   RosterGlobalState::Instance().Sorting
#pragma once
#include "commands/creatures/creature_deck.h"
#include "commands/forward.h"
#include "core/singleton/singleton.h"
#include "creatures/forward.h"
#include "data/records/forward.h"
#include "engine/scene/ref.h"

namespace Zal {

enum class RosterSection : int32_t { Invalid, Team, Collection, Undiscovered, Emote, Create };

enum class RosterSortingType : int32_t {
  Default,
  Name,
  Rarity,
  DnaAmount,
  Level,
  Speed,
  Health,
  Attack,
  Class,
  TimeActive,
  None
};

constexpr bool IsStat(RosterSortingType sorting) {
  return sorting == RosterSortingType::Speed || sorting == RosterSortingType::Health ||
         sorting == RosterSortingType::Attack;
}

class RosterGlobalState : public Singleton<RosterGlobalState> {
 public:
  RosterSortingType Sorting = RosterSortingType::Default;
  bool IsFilteringByClass = false;               // then cards tell the classes
  Engine::Ptr<CreatureDeck> RosterCreatureDeck;  // shown as the team; none before the collection was opened
  bool IsCreateSectionCollapsed = false;
  Engine::Ptr<CreatureStaticData> FtueTarget;  // which card the tutorial points at; none outside of it
  bool IsRosterActive = false;                 // the collection is on the screen
  bool HasBeenStarted = false;                 // it has been filled; also while it is out of sight
  bool IsEditing = false;                      // a team is being edited
};

// A card that can be sorted among its siblings.
class ISortingRosterIcon {
 public:
  virtual ~ISortingRosterIcon() = default;
  virtual Engine::Ptr<CreatureStaticData> GetStaticData() const = 0;
  // What the player has of the species, also when he has only discovered it; or none.
  virtual Engine::Ptr<Creature> GetCreature() const = 0;
  // The lowest comes first.
  virtual int32_t GetSortingPriority() const = 0;
  virtual Engine::SceneObject& GetSceneObject() const = 0;
};

}  // namespace Zal
