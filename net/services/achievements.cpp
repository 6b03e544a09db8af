/*
 * Maps achievements to short wire names and back, and gives the two commands that fetch them and
 * report progress their own. An answer keeps achievements of all states in one shared vector, and
 * three AchievementList views write to it under "u", "p" and "l". The state itself is not a field:
 * reading stamps it from the view, and writing picks by it.
 */
#include "net/services/achievements.h"

#include <algorithm>

#include "engine/fields/fields.h"
#include "net/protocol/sfc_serializer.h"

namespace OrvexNet {

namespace {

const SfcCommand<AchievementUpdateRequest> UPDATE("c.vp", {.Critical = CriticalLevel::Low});
const SfcCommand<AchievementGetRequest> GET("c.vg");

}  // namespace

void SystemInfo::Describe(Engine::Fields& fields) {
  fields("as", System);
  fields("sk", Key);
  fields("sp", Points);
}

void Achievement::Describe(Engine::Fields& fields) {
  fields("k", Key);
  fields("o", Order);
  fields("t", Title);
  fields("d", Description);
  fields("ud", UnlockDescription);
  fields("i", ImageUrl);
  fields("si", Systems);
  fields("mp", MaxProgress, Engine::Optional{});
  fields("pv", Progress, Engine::Optional{});
  fields("hi", Hidden, Engine::Optional{});
}

// The first entry for the system wins; system names are compared exactly.
std::string Achievement::KeyOn(std::string_view system) const {
  const auto place = std::ranges::find(Systems, system, &SystemInfo::System);
  return place == Systems.end() ? "" : place->Key;
}

// The place counts in the shared vector, whatever the states there. It may equal the size, which
// is how Add appends; anything beyond is undefined.
void AchievementList::Insert(size_t place, Achievement achievement) {
  achievement.State = _state;
  _all->insert(_all->begin() + static_cast<ptrdiff_t>(place), std::move(achievement));
}

void AchievementList::Set(size_t place, Achievement achievement) {
  achievement.State = _state;
  // Unlike Insert, this needs an element to be there: at() throws std::out_of_range when place
  // equals the size.
  _all->at(place) = std::move(achievement);
}

void AchievementListType::Read(void* field, const SessionValue& received) const {
  const Engine::Ptr<SessionList> list = received.ToList();
  if (!list) return;
  for (const SessionValue& element : *list) {
    Achievement achievement;
    // An element that is no map still adds an achievement, with default values.
    if (const auto map = element.ToMap()) SfcSerializer::InitializeObject(achievement, *map);
    Of(field).Add(std::move(achievement));
  }
}

SessionValue AchievementListType::Write(const void* field) const {
  auto list = Engine::New<SessionList>();
  for (const Achievement& achievement : Of(field).All()) {
    // The vector holds the other views' achievements too; without this test each would be written
    // three times.
    if (achievement.State == Of(field).State()) list->push_back(SfcSerializer::ToMap(achievement));
  }
  return list;
}

void AchievementGetResponse::Describe(Engine::Fields& fields) {
  fields("u", Unlocked);
  fields("p", InProgress);
  fields("l", Locked);
  SfcResponse::Describe(fields);
}
void AchievementGetRequest::Describe(Engine::Fields& fields) {
  fields("as", Keys);
  SfcRequestFor::Describe(fields);
}

void AchievementUpdateResponse::Describe(Engine::Fields& fields) {
  fields("u", Unlocked);
  SfcResponse::Describe(fields);
}
void AchievementUpdateRequest::Describe(Engine::Fields& fields) {
  fields("k", Key);
  fields("p", Value);
  SfcRequestFor::Describe(fields);
}

}  // namespace OrvexNet
