// What a player does at the moment, as others see it.
#pragma once
#include <cstdint>
#include <string>

namespace Zal {

enum class PresenceStatus : int32_t {
  Available,
  Battle,
  AskingForBattle,
  ReceivedBattleInvite,
  BattleLocked,  // he hasn't come so far yet
  Offline
};

// He is there, but can't be asked for a battle.
constexpr bool IsBusy(PresenceStatus status) {
  return status != PresenceStatus::Available && status != PresenceStatus::Offline;
}

// As the presence service carries it. Whatever it says of its own stands for somebody who isn't there.
std::string ToNetworkString(PresenceStatus status);
PresenceStatus PresenceFromNetworkString(const std::string& text);

// For lists of people, in the player's language and coloured.
std::string DescribePresence(PresenceStatus status);

}  // namespace Zal
