/*
 * Makes match updates out of maps from the game server. The text under "ut" picks a maker from a
 * table, the new object reads the same map through its virtual Read, and a whole list is then
 * sorted by UpdateID. A map that yields no update gives a null pointer, which the list parser
 * drops.
 */
#include "battle/model/match_update.h"

#include <algorithm>

#include "battle/model/match_ended.h"
#include "battle/model/match_phase_changed.h"
#include "battle/model/match_updates.h"
#include "core/params/parameters.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

namespace {

using MakeUpdate = Ptr<MatchUpdate> (*)();
// Gives the makers one common function type, which the table needs, as New returns a different
// pointer type for each kind.
template <class Update>
Ptr<MatchUpdate> Make() {
  return New<Update>();
}
// An update whose kind has no row here is dropped on arrival, so a new subclass needs one.
constexpr std::pair<std::string_view, MakeUpdate> UPDATES[] = {
    {MatchUpdateParameters::MATCH_CREATED, &Make<MatchUpdate_MatchCreated>},
    {MatchUpdateParameters::MATCH_STARTED, &Make<MatchUpdate_MatchStarted>},
    {MatchUpdateParameters::MATCH_ENDED, &Make<MatchUpdate_MatchEnded>},
    {MatchUpdateParameters::PLAYER_CONNECTED, &Make<MatchUpdate_PlayerConnected>},
    {MatchUpdateParameters::PLAYER_DISCONNECTED, &Make<MatchUpdate_PlayerDisconnected>},
    {MatchUpdateParameters::PLAYER_CHOSE_ACTION, &Make<MatchUpdate_PlayerChoseAction>},
    {MatchUpdateParameters::PLAYER_READY, &Make<MatchUpdate_PlayerReady>},
    {MatchUpdateParameters::MATCH_PHASE_CHANGED, &Make<MatchUpdate_MatchPhaseChanged>}};

}  // namespace

// An override has to call this as well, or the order number and the frame are lost.
void MatchUpdate::Describe(Fields& fields) {
  fields("to", AccountId);
  fields("fts", FrameNumber);
  fields("muid", UpdateID);
  fields("bt", BattleTimer);
  fields("ut", UpdateType);
}

Ptr<MatchUpdate> MatchUpdate::FromMap(const GameServerMap& map) {
  const auto* type = map.Find("ut");
  // A value of another type, such as the number 1, counts as no kind.
  const std::string* text = type ? type->If<std::string>() : nullptr;
  if (!text) return nullptr;
  for (const auto& [known, make] : UPDATES) {
    if (known != *text) continue;
    Ptr<MatchUpdate> update = make();
    update->Read(map);
    return update;
  }
  return nullptr;
}

void MatchUpdate::Read(const GameServerMap& map) { OrvexNet::SfcSerializer::InitializeObject(*this, map); }

Ptr<Parameters> MatchUpdate::BuildParametersOf(int64_t accountId) const {
  auto parameters = New<Parameters>();
  parameters->addParam(MatchUpdateParameters::ID, accountId);
  parameters->addParam(MatchUpdateParameters::FRAME_NUMBER, FrameNumber);
  return parameters;
}

Ptr<MatchUpdate> MatchUpdateFactory::ParseServerMap(const Ptr<GameServerMap>& map) {
  return map ? MatchUpdate::FromMap(*map) : nullptr;
}

std::vector<Ptr<MatchUpdate>> MatchUpdateFactory::ParseNetworkArray(
    const std::vector<Ptr<GameServerMap>>& maps) {
  std::vector<Ptr<MatchUpdate>> updates;
  for (const Ptr<GameServerMap>& map : maps) {
    if (Ptr<MatchUpdate> update = ParseServerMap(map)) updates.push_back(std::move(update));
  }
  Sort(updates);
  return updates;
}

void MatchUpdateFactory::Sort(std::vector<Ptr<MatchUpdate>>& updates) {
  // Stable, so updates with equal numbers keep the order of arrival. Those with OUT_OF_ORDER,
  // which is -1, come before the numbered ones.
  std::stable_sort(updates.begin(), updates.end(),
                   [](const Ptr<MatchUpdate>& a, const Ptr<MatchUpdate>& b) { return *a < *b; });
}

}  // namespace Zal
