// The achievements that the platforms of players' devices show, too, as the game server knows them.
#pragma once
#include <string_view>
#include <vector>

#include "net/protocol/self_travelling.h"
#include "net/protocol/sfc_request.h"

namespace OrvexNet {

enum class AchievementState : int32_t { Unlocked, InProgress, Locked };

// What an achievement is on one platform.
struct SystemInfo {
  void Describe(Engine::Fields& fields);
  std::string System, Key;
  int64_t Points = 0;
};

struct Achievement {
  void Describe(Engine::Fields& fields);
  // Empty when the platform doesn't have it.
  std::string KeyOn(std::string_view system) const;

  std::string Key;
  int64_t Order = 0;
  std::string Title, Description, UnlockDescription;
  std::string ImageUrl;
  std::vector<SystemInfo> Systems;
  std::optional<int64_t> MaxProgress;
  int64_t Progress = -1;  // which isn't known
  bool Hidden = false;
  // Travels as the list in which it stands.
  AchievementState State = AchievementState::Locked;
};

// Looks at the achievements of an answer, of whatever state, and gives its own to those that it adds.
class AchievementList {
 public:
  using Achievements = std::vector<Achievement>;
  AchievementList(Engine::Ptr<Achievements> all, AchievementState state)
      : _all(std::move(all)), _state(state) {}

  void Add(Achievement achievement) { Insert(_all->size(), std::move(achievement)); }
  void Insert(size_t place, Achievement achievement);
  void Set(size_t place, Achievement achievement);
  Achievements& All() const { return *_all; }
  AchievementState State() const { return _state; }

 private:
  Engine::Ptr<Achievements> _all;
  AchievementState _state;
};

struct AchievementListType final : Engine::ValueTypeOf<AchievementList, SelfTravellingType> {
  void Read(void* field, const SessionValue& received) const override;
  SessionValue Write(const void* field) const override;
};

// Those that one of the platforms has, such as "GPLAY".
class AchievementGetResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  // Copies of the answer share them.
  const Engine::Ptr<AchievementList::Achievements> Achievements =
      Engine::New<AchievementList::Achievements>();
  AchievementList Unlocked{Achievements, AchievementState::Unlocked};
  AchievementList InProgress{Achievements, AchievementState::InProgress};
  AchievementList Locked{Achievements, AchievementState::Locked};
};
class AchievementGetRequest : public SfcRequestFor<AchievementGetResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<std::string> Keys;  // of the platforms
};

// How far the player has come, of what only the client can count.
class AchievementUpdateResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  bool Unlocked = false;
};
class AchievementUpdateRequest : public SfcRequestFor<AchievementUpdateResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Key;
  int64_t Value = 0;
};

}  // namespace OrvexNet

template <>
struct Engine::ValueTypeFor<OrvexNet::AchievementList> {
  static constexpr OrvexNet::AchievementListType TYPE{};
};
