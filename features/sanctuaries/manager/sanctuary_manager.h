// The sanctuary that the player visits: asks the server how it is, leaves creatures there, and knows what sanctuaries
// hold and which of the player's creatures are away. Main thread only.
//
//   SanctuaryManager::Instance().EnterSanctuary(sanctuary, SanctuaryAccessType::Local);
#pragma once
#include <functional>

#include "commands/creatures/creature.h"
#include "commands/sanctuaries/caring_rules.h"
#include "core/params/parameter_key.h"
#include "core/singleton/singleton.h"
#include "data/records/map/sanctuary_config.h"
#include "engine/core/listeners.h"
#include "events/awaited_push.h"

namespace Zal {

// What the scene and the tutorial's popup are told.
struct SanctuaryParameters {
  static constexpr Key<Ptr<SanctuaryObject>> SANCTUARY = "SancStorageItemParam";
  static constexpr Key<bool> IS_TUTORIAL = "ftuesc";
};

class SanctuaryManager : public Singleton<SanctuaryManager> {
 public:
  using Dinos = SanctuarySave::Dinos;

  // Its scene is open, or was open last. May be none.
  Ptr<SanctuaryObject> SanctuaryInVisit;
  // The alliance's list was opened again after the last visit.
  bool AlreadyReturnedFromSanctuary = false;

  // --- The server. While it works on something, RequestSanctuary without a callback and AddDinoToEnclosure do nothing.
  bool IsRequestingStorage() const { return _isRequestingStorage; }
  // Who waits hears "false" when the server won't tell any more.
  void SetRequestingStorage(bool isRequesting, std::function<void(bool)> whoWaits = nullptr);
  // Ends with EventDelegate::StorageReceivedEvent. The callback hears whether the server does it, and when it has forgotten to.
  void RequestSanctuary(const Ptr<SanctuaryObject>& sanctuary, std::function<void(bool)> callback = nullptr);
  void RequestSanctuary(const std::string& latitude, const std::string& longitude,
                        std::function<void(bool)> callback = nullptr);
  // Their ids joined with ",". Ends with EventDelegate::BatchStorageReceivedEvent, or after a failure with a
  // StorageReceivedEvent that has no sanctuary.
  void RequestSanctuaries(const std::string& concateStorageIds);
  void AddDinoToEnclosure(const Ptr<Creature>& creature, int32_t enclosureIndex);
  // Ends with EventDelegate::SanctuaryCareSucceededEvent or SanctuaryCareFailedEvent.
  void GiveCare(const SanctuaryDinoObject& dino, int32_t caringResourceType, int64_t amount);
  // In each frame of a visit: looks now and then what others have done.
  void UpdateSanctuaryInVisit(float deltaTime);
  // The player's own creatures that are away.
  void RefreshSanctuarySave();

  // --- Going there
  // The warning tells from which level on.
  static bool CheckIfSantuariesUnlocked(bool showWarning);
  static std::string LockedText();
  void EnterSanctuary(const Ptr<SanctuaryObject>& sanctuary, SanctuaryAccessType accesType);
  void ExistSanctuary();

  // --- What it holds. Answers about what there isn't are 0, and -1 for the level that opens a place.
  static int32_t GetSanctuaryLevel(const Ptr<SanctuaryObject>& sanctuary);
  static bool IsEnclosureSlotUnlocked(const Ptr<SanctuaryObject>& sanctuary, int32_t enclosureIndex,
                                      int32_t slotIndex);
  static int32_t GetSlotUnlockLevel(int32_t enclosureIndex, int32_t slotIndex);
  static int32_t GetSanctuaryEnclosureTotalSlotsCount(int32_t enclosureIndex);
  static int32_t GetSanctuaryEnclosureUnlockedSlotsCount(const Ptr<SanctuaryObject>& sanctuary,
                                                         int32_t enclosureIndex);
  static int32_t GetSanctuaryUnlockedSlotsCount(const Ptr<SanctuaryObject>& sanctuary);
  static int32_t GetSanctuaryDinoCount(const Ptr<SanctuaryObject>& sanctuary);
  // The strongest first.
  static Dinos GetFlatAndSortedDescendingDinosList(const Ptr<SanctuaryObject>& sanctuary);
  // Those whose species the player has marked come first.
  static Dinos SortTopDinosByBookmark(Dinos dinoList);

  // --- The player's creatures. Answers are none for a creature that isn't away.
  static bool IsCreatureInSanctuary(const std::string& species);
  static bool IsCreatureInSanctuary(const Creature& creature) {
    return IsCreatureInSanctuary(creature.CreatureDataId);
  }
  static Ptr<SanctuaryDinoObject> GetSanctuaryCreatureFromOwnedCreature(const Creature& creature);
  static Ptr<Creature> GetOwnedCreatureFromSanctuaryCreature(const SanctuaryDinoObject& dino);
  static int32_t GetPlayerCreaturesInSanctuaryCount();
  // A badge tells him of those that are back.
  static void CheckAndNotifyForReleasedCreature();

  // What the next care brings.
  static int64_t ComputeCaringDNAReward(const Ptr<SanctuaryObject>& sanctuary,
                                        const Ptr<SanctuaryDinoObject>& dino, CaringType caringType);

 private:
  void OnInitialize() override;
  void OnShutDown() override { _listeners.Clear(); }
  // Whoever waits for it is told that it won't come.
  void GiveUpStorage();

  float _geoStorageRefreshTime = 0;
  bool _isRequestingStorage = false;
  std::function<void(bool)> _whoWaits;
  AwaitedPush _storagePush;
  Engine::Listeners _listeners;
};

}  // namespace Zal
