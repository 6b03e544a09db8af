// The DNA that members of an alliance have asked each other for. What was given waits until the one who has asked takes it.
#pragma once
#include "backend/framework/account.h"
#include "net/services/guild_gifts.h"

namespace Backend {

struct Gift : OrvexNet::GuildGift {
  void Describe(Engine::Fields& fields) override;
  std::vector<OrvexNet::GuildGiftDonator> Donators;
};

struct AllianceGifts {
  static constexpr const char* KIND = "alliance_gifts";
  void Describe(Engine::Fields& fields) { fields("all", All); }
  // None when there is no such request, or not any more.
  Gift* Find(int64_t id);

  std::vector<Engine::Ptr<Gift>> All;
};

// Those of the player's alliance, also some that are over; none without an alliance.
AllianceGifts* GiftsOf(Account& player);

// On somebody's behalf, whoever plays him. The members hear of it.
Gift& AskForGift(Account& asker, int64_t resourceType);
void GiveTo(Gift& gift, Account& giver, int64_t amount);

}  // namespace Backend
