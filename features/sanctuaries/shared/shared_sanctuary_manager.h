// Keeps the sanctuaries that the player's alliance shares at the moment, the highest level first. The server pushes which
// they are; this asks how they are, and tells the screens: EventDelegate::SharedSanctuaryUpdateDisplayEvent.
#pragma once
#include <map>

#include "commands/sanctuaries/sanctuary_object.h"
#include "commands/sanctuaries/shared_messages.h"
#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"

namespace Zal {

class SharedSanctuaryData : public Engine::Object {
 public:
  Ptr<SanctuaryObject> Sanctuary;
  int64_t AccountId = 0;     // who shares it
  int64_t TimestampEnd = 0;  // milliseconds since 1970
};

class SharedSanctuaryManager : public ComponentSingleton<SharedSanctuaryManager> {
 public:
  using Shared = std::vector<Ptr<SharedSanctuaryData>>;

  // Of more, only so many are asked about.
  static constexpr size_t BATCH_STORAGE_REQUEST_MAX_SIZE = 100;
  void RequestForSanctuariesObject();
  // A badge for each that others share and the player hasn't looked at.
  void RefreshCallToAction();
  // As for a player without an alliance.
  void Reset();
  const Shared& SharedSanctuariesData() const { return _sharedSanctuaryData; }

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnBatchReceived(const std::vector<Ptr<SanctuaryObject>>& sanctuaries, bool isOk);
  // Of a single one; none for a list that the server refuses.
  void OnReceived(const Ptr<SanctuaryObject>& sanctuary, bool isOk);
  void Take(const Ptr<SanctuaryObject>& sanctuary);
  void Show();
  void OnGuildChanged();
  static Engine::Routine AskAgainAndAgain();

  Ptr<GuildSharedSanctuaryList> _sharedSanctuariesId = New<GuildSharedSanctuaryList>();
  Shared _sharedSanctuaryData;
  std::map<std::string, int64_t> _badges;  // by their places: until when these are shared
  int64_t _guildId = 0;
  Engine::RoutineHandle _asking;
};

}  // namespace Zal
