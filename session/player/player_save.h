// The client's copy of the player's state: status, creatures, decks, and what each feature has saved. The
// server owns the truth. The start-up resets this and fills it; the answers of commands keep it up to date.
// Nothing here is kept on the device. Main thread only.
//
// A feature's own save is a class beside its commands. The command that fetches it sets it here, and needs no
// edit of this file. Commands replace whole saves: ask for them each time, and keep no references to them.
//
//   PlayerSave::Instance().Set(*answer.Save);
//   PlayerSave::Instance().Get<GrowthGuideSave>().FindTrack(guid)
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <typeindex>
#include <unordered_map>

#include "base/values/dictionary.h"
#include "commands/creatures/creature_deck.h"
#include "commands/player/player_status.h"
#include "core/singleton/singleton.h"
#include "data/forward.h"
#include "engine/core/listeners.h"
#include "session/player/collectible_save.h"
#include "session/player/creature_collection.h"

namespace Zal {

struct MapObjectTimeSave;
struct PVEChallengeProgression;
class PlayerFacts;

class PlayerSave : public Singleton<PlayerSave> {
 public:
  using CreaturePtr = Engine::Ptr<Creature>;
  using Creatures = std::vector<CreaturePtr>;
  using DeckPtr = Engine::Ptr<CreatureDeck>;

  PlayerSave();
  ~PlayerSave();
  // Before the start-up fetches everything anew. Facts of the session stay.
  void Reset();

  // --- The account and its session
  Engine::Ptr<Zal::PlayerStatus> PlayerStatus = Engine::New<Zal::PlayerStatus>();
  bool IsPellithClub = false;  // a member of the maker's club
  bool IsSampleUser = false;   // analytics follow more of what this player does
  bool IsPlayerEmoteMuted = false;
  int64_t SessionCount = 0;

  // --- Features' saves, by their classes. Until the server has told one, it is as a new T.
  template <class T>
  T& Get() {
    std::shared_ptr<void>& save = _saves[typeid(T)];
    if (!save) save = std::make_shared<T>();
    return *static_cast<T*>(save.get());
  }
  template <class T>
  void Set(T save) {
    _saves[typeid(T)] = std::make_shared<T>(std::move(save));
  }
  template <class T>
  bool Has() const {
    return _saves.contains(typeid(T));
  }
  std::unordered_map<std::string, Engine::Ptr<PVEChallengeProgression>> PVEChallengeProgressions;  // by event
  std::unordered_map<int64_t, Engine::Ptr<MapObjectTimeSave>> MapObjectTimeSaves;
  std::unordered_map<std::string, int32_t> CollectedSpawnPoint;  // when each can be used again
  std::unordered_map<std::string, int64_t> DroneSessionLimitPerEvent;
  int64_t NbDroneEnd = 0;              // drone games that were finished
  OrvexNet::GameServerMap UnlockSave;  // when each feature opened
  Zal::CollectibleSave CollectibleSave;

  // --- Creatures
  const Creatures& OwnedCreatures() const { return _owned.All(); }
  // Those that the player has met, but doesn't own.
  const Creatures& SeenCreatures() const { return _discovered.All(); }
  Creatures AllCreatures() const;

  CreaturePtr GetOwnedCreature(const std::string& guid) const { return _owned.Find(guid); }
  CreaturePtr GetOwnedCreature(const CreatureStaticData& species) const { return _owned.Find(species); }
  CreaturePtr GetDiscoveredCreature(const std::string& guid) const { return _discovered.Find(guid); }
  CreaturePtr GetDiscoveredCreature(const CreatureStaticData& species) const {
    return _discovered.Find(species);
  }
  // Discovered or owned. Where the server has told both, the discovered one.
  template <class Species>
  CreaturePtr GetCreature(const Species& species) const {
    const CreaturePtr discovered = GetDiscoveredCreature(species);
    return discovered ? discovered : GetOwnedCreature(species);
  }
  template <class Species>
  bool IsCreatureOwned(const Species& species) const {
    return bool(GetOwnedCreature(species));
  }
  // By the species' own DNA.
  bool IsCreatureOwned(const CreatureDNAResource& dnaResource) const;
  // Owned ones count, too.
  template <class Species>
  bool IsCreatureDiscovered(const Species& species) const {
    return bool(GetCreature(species));
  }
  // Enough DNA is there, and the player doesn't have the species yet.
  bool IsUnlockable(const Creature& creature) const;
  Creatures GetReadyToCreateCreatureList() const;
  // The player has an ingredient of the hybrid, at the level that the fusion takes.
  bool IsHybridAvaliable(const CreatureStaticData& lockedCreature) const;
  int32_t GetBookmarkedCreatureSizeForTracking() const;

  // Adds creatures, or brings them up to date. Those whose species the game no longer has are left out.
  void AddCreatures(const Creatures& creatures);
  void AddCreature(const CreaturePtr& creature);
  void RemoveDiscovered(const Creature& creature) { _discovered.Remove(creature.CreatureDataId); }
  // The player meets a species, for the first time or as the server remembers it.
  void TryToDiscoverCreature(const CreaturePtr& creature, bool isNew);
  void TryToDiscoverCreatures(const Creatures& creatures, bool isNew) {
    for (const CreaturePtr& creature : creatures) TryToDiscoverCreature(creature, isNew);
  }
  void ResetDiscovered() { _discovered.Clear(); }
  // The resources hold each species' DNA; its creature shows the same. ResourceManager tells of every change.
  void UpdateDna(const std::vector<TypeAmount>& totals);

  // --- Bookmarks
  // The place counts from 0; -1 takes the bookmark away. The server isn't told: CreatureBookmarkController gathers
  // what the player changes. A species that he hasn't met yet can be met by it.
  void TryUpdateCreatureBookmark(const CreatureStaticData& species, int32_t bookmarkIndex, bool discovers);
  void SyncCreatureBookmarkWithServer(const CreatureBookmarks& confirmed);
  // For developers
  void AssignRandomBookmarksToDiscoveredCreatures();
  void CleanAllBookmarks();

  // --- Decks. Where the game has one deck for all kinds of battle, that one is meant, whatever is asked for.
  // None when the player has no such deck.
  DeckPtr TryGetCreatureDeck(CreatureDeckContextId context, const std::string& subId = MainDeck()) const;
  std::vector<DeckPtr> GetAllDecks() const;
  std::vector<DeckPtr> GetBlockSanctuaryCreatureDeck() const;
  // Without those that the player no longer has.
  Creatures GetCreaturesInDeck(const CreatureDeck& deck) const;
  Creatures GetCreaturesInDeck(CreatureDeckContextId context, const std::string& subId = MainDeck()) const;
  static bool IsCreatureInDeck(const Creature& creature, const CreatureDeck& deck) {
    return deck.Contains(creature.CreatureDataId);
  }
  bool IsCreatureInAnyBlockSanctuaryDeck(const Creature& creature) const;
  // As TryGetCreatureDeck, but a missing deck is made, and kept at the server.
  DeckPtr GetCreatureDeck(CreatureDeckContextId context, const std::string& subId = MainDeck());
  // Puts a creature in the place of another one. Nobody else is told: call UpdateDeckOnServer when the player is done.
  void SwapCreature(const Creature& swapOut, const Creature& swapIn, CreatureDeckContextId context,
                    const std::string& subId = MainDeck());
  void UpdateDeckOnServer() const;
  // A deck that is there already stays.
  void AddCreatureDeck(const DeckPtr& deck);
  // Changes the deck's creatures, or adds it.
  void UpdateDeck(const DeckPtr& deck);

  // --- Features that open as the player advances, by the names of Unlockable
  bool IsFeatureUnlocked(std::string_view key) const { return UnlockSave.Get<int64_t>(key) != 0; }
  bool IsPvpUnlocked() const { return IsFeatureUnlocked("Pvp"); }
  // One that has an entry keeps it.
  void AddUnlockFeature(const std::string& key, int64_t timestamp);
  bool IsTournamentEnabled() const { return IsPvpUnlocked() && HasEnoughCreaturesForTournament(); }
  bool HasEnoughCreaturesForTournament() const;

 private:
  static std::string MainDeck() { return std::string(CreatureDeck::DEFAULT_DECK_SUBID); }
  // The game has one deck for all kinds of battle.
  static bool HasOneDeckForAll();
  // Sets the bookmarks of all creatures for which there is a change, and tells the server.
  void ChangeBookmarks(const std::function<std::optional<int32_t>(const Creature&)>& change);

  std::unordered_map<std::type_index, std::shared_ptr<void>> _saves;
  std::unique_ptr<PlayerFacts> _facts;
  CreatureCollection _owned, _discovered;
  // By kind of battle and sub id.
  std::array<Orvex::Dictionary<std::string, DeckPtr>, 7> _decks;
  Engine::Listeners _listeners;
};

}  // namespace Zal
