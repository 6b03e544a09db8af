/*
 * Names the fields of three raid notices and works out what an invite needs on arrival: whether it
 * still holds, its title and its id. RaidInvite has its fields from LobbyStoredInvite, so its
 * Describe lists inherited members. LoopUUID is the one field that all three notices share.
 */
#include "commands/social/raid_messages.h"

#include "base/values/text.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "session/time/network_timer.h"

namespace Zal {

void RaidInvite::Describe(Engine::Fields& fields) {
  fields("LoopUUID", LoopUUID);
  fields("LobbyLat", LobbyLat);
  fields("LobbyLng", LobbyLng);
  fields("raidDataId", RaidDataId);
  fields("inviterAccountId", InviterAccountId);
  fields("inviterGamerName", InviterGamerName);
  fields("inviterGamerIcon", InviterGamerIcon);
  fields("inviteExpirationDate", InviteExpirationDate);
}

// The texts are tested first, so an empty invite fails without asking for the time. When the
// server's time equals InviteExpirationDate, it is already over.
bool RaidInvite::IsValidInvite() const {
  return !LoopUUID.empty() && !LobbyLat.empty() && !LobbyLng.empty() &&
         NetworkTimer::GetServerTime() < InviteExpirationDate;
}

// A rarity whose DevName is "Epic" gives "IDS_EPIC_RAID_INVITE_TITLE"; an id without a boss gets
// the general key.
std::string RaidInvite::GetTitleKey(const std::string& raidDataId) {
  const auto boss = RaidData::GetBossStaticData(raidDataId);
  return boss ? "IDS_" + Orvex::ToUpper(boss->Rarity()->DevName) + "_RAID_INVITE_TITLE"
              : "IDS_RAID_INVITE_TITLE";
}

// Two inviters to one raid get two ids; a repeated invite from the same player gets the same one.
std::string RaidInvite::GetNotificationId() const {
  return "raid_invite_" + LoopUUID + "_" + std::to_string(InviterAccountId);
}

std::span<const Engine::EnumerationName> NamesOf(RejectInviteReason) {
  // The numbers must follow the order of RejectInviteReason. It is static because the returned
  // span only points to it.
  static constexpr Engine::EnumerationName NAMES[] = {
      {0, "TimeOver"}, {1, "PlayerRefuse"}, {2, "LobbyLocked"}, {3, "OldMessage"}};
  return NAMES;
}

void RaidInviteRejected::Describe(Engine::Fields& fields) {
  fields("LoopUUID", LoopUUID);
  fields("RejectAccountId", RejectAccountId);
  fields("RejectGamerName", RejectGamerName);
  fields("RejectGamerIcon", RejectGamerIcon);
  fields("RejectReason", RejectReason);
}

void RaidStartedNotification::Describe(Engine::Fields& fields) { fields("LoopUUID", LoopUUID); }

}  // namespace Zal
