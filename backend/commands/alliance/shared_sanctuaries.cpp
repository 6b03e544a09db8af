// Where a member has left a creature himself, his alliance can visit from afar for a while.
#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/player/sanctuaries.h"
#include "commands/sanctuaries/shared_messages.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/sanctuary_config.h"
#include "map/geo/geoloc_utils.h"

namespace Backend {

using namespace Zal;

namespace {

struct SharedSanctuaries {
  static constexpr const char* KIND = "shared_sanctuaries";
  void Describe(Engine::Fields& fields) { fields("all", All); }
  std::vector<Engine::Ptr<GuildSharedSanctuary>> All;  // the latest last
};

SharedSanctuaries& SharedIn(World& world, int64_t alliance) {
  auto& shared = world.States.Get<SharedSanctuaries>(std::to_string(alliance));
  std::erase_if(shared.All,
                [&world](const auto& one) { return one->TimestampEndSharing <= world.Clock.Time(); });
  return shared;
}

void Tell(const Account& player) {
  UpdateSharedSanctuaries_Response event;
  event.Result = CommandResults::OK;
  event.Sanctuaries = Engine::New<GuildSharedSanctuaryList>();
  if (const Alliance* const alliance = AllianceOf(player))
    event.Sanctuaries->Sanctuaries = SharedIn(player.World, alliance->Id).All;
  player.Push(event);
}

void TellAll(World& world, const Alliance& alliance) {
  for (const AllianceMember& member : alliance.Members)
    if (!IsCompanion(member.Account)) Tell(Account(world, member.Account));
}

void Share(Account& player, const CreatureLeftInSanctuary& left) {
  const auto settings = GetConfiguration<SanctuaryConfig>();
  const Alliance* const alliance = AllianceOf(player);
  if (!alliance || !settings || !settings->SharingIsEnabled ||
      !(left.IsThere ? settings->LocalSharing : settings->RemoteSharing))
    return;
  const auto shared = Engine::New<GuildSharedSanctuary>();
  shared->Latitude = left.Latitude;
  shared->Longitude = left.Longitude;
  shared->StorageId = static_cast<int64_t>(std::stoull(shared->PointId()));
  shared->AccountIdSharer = player.Id;
  shared->TimestampEndSharing = player.World.Clock.Time() + settings->SharingDuration * 1000;
  auto& all = SharedIn(player.World, alliance->Id).All;
  std::erase_if(all, [&](const auto& one) { return one->StorageId == shared->StorageId; });
  if (std::ssize(all) >= settings->MaxSharingLimit) return;
  all.push_back(shared);
  TellAll(player.World, *alliance);
  if (!IsCompanion(player.Id)) player.Push(SanctuaryIsShared_Response());
}

// What he has shared goes with him. He is no member any more: only those who stay are told.
void Forget(const Account& player, const AllianceLeft& deed) {
  if (deed.HasEnded) return player.World.States.Remove<SharedSanctuaries>(std::to_string(deed.Alliance));
  const auto gone = std::erase_if(SharedIn(player.World, deed.Alliance).All,
                                  [&player](const auto& one) { return one->AccountIdSharer == player.Id; });
  if (gone > 0) TellAll(player.World, *FindAlliance(player.World, deed.Alliance));
}

}  // namespace

const Area SHARED_SANCTUARIES([](CommandTable& commands) {
  commands.Add<GetSharedSanctuaryList_Request>(
      [](Session& session, const GetSharedSanctuaryList_Request&, GetSharedSanctuaryList_Response&) {
        Tell(*session.Player);
      });
});
const Area SHARING([](Deeds& deeds) {
  deeds.On<CreatureLeftInSanctuary>(&Share);
  deeds.On<AllianceLeft>(&Forget);
});

}  // namespace Backend
