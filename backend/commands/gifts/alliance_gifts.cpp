/*
 * Keeps the gift requests of each alliance and books what members give to them. GiftsOf finds the
 * list that an alliance shares, AskForGift adds a request to it and GiveTo records a donation on
 * one; the last two also send news to the alliance. Only the requests change here, so callers have
 * to move the resources themselves.
 */
#include "backend/commands/gifts/alliance_gifts.h"

#include <algorithm>

#include "backend/alliances/alliance.h"
#include "base/values/units_of_time.h"
#include "commands/gifts/gift_news.h"
#include "commands/gifts/gift_rules.h"
#include "commands/social/notification_provider.h"
#include "data/framework/running_game.h"
#include "data/records/resources/quantity.h"

namespace Backend {

using Engine::Ptr;
using namespace Zal;

namespace {

// The ids of all requests, whoever has made them.
struct GiftCount {
  static constexpr const char* KIND = "gift_count";
  void Describe(Engine::Fields& fields) { fields("last", Last); }
  // Raised before it is used, so the first request gets the id 1.
  int64_t Last = 0;
};

template <class News>
void TellOthers(const Account& author, const News& news) {
  if (const Alliance* const alliance = AllianceOf(author))
    TellMembers(author.World, *alliance, SocialNotification::Of(news), author.Id);
}

}  // namespace

void Gift::Describe(Engine::Fields& fields) {
  fields("donators", Donators);
  GuildGift::Describe(fields);
}

Gift* AllianceGifts::Find(int64_t id) {
  const auto gift = std::ranges::find(All, id, [](const Ptr<Gift>& one) { return one->Id; });
  return gift == All.end() ? nullptr : gift->Get();
}

AllianceGifts* GiftsOf(Account& player) {
  const Alliance* const alliance = AllianceOf(player);
  if (!alliance) return nullptr;
  // Stored in the world under the alliance's id and not in the account, so all members work on the
  // same list.
  AllianceGifts& gifts = player.World.States.Get<AllianceGifts>(std::to_string(alliance->Id));
  const int64_t now = player.World.Clock.Time();
  // Requests that nobody gave to are dropped one day after their end, at the next call; a single
  // donation keeps them. As this removes gifts from the list, a pointer from Find should not be
  // kept across another call.
  std::erase_if(gifts.All, [now](const Ptr<Gift>& gift) {
    return gift->Donated == 0 && gift->Ends + Orvex::MS_PER_DAY < now;
  });
  return &gifts;
}

// The asker must be in an alliance and the resource must have gifting rules. Callers have to check
// both first, as the results are used here without a check.
Gift& AskForGift(Account& asker, int64_t resourceType) {
  const auto config = GetConfiguration<SocialGiftingConfig>();
  const auto rule = config->GetDefaultGiftConfigForResource(resourceType);
  const auto gift = Engine::New<Gift>();
  gift->Id = ++asker.World.States.Get<GiftCount>("").Last;
  gift->Requester = asker.Id;
  gift->Created = asker.World.Clock.Time();
  gift->Ends = gift->Created + config->GetIndividualGiftingConfig(resourceType)->GiftRequestDurationInMin *
                                   Orvex::MS_PER_MINUTE;
  gift->ResourceType = resourceType;
  gift->Requested = rule->AmountToRequest->GetValue(0);
  GiftsOf(asker)->All.push_back(gift);

  GuildGiftRequest news;
  news.AccountIdCreator = asker.Id;
  news.GuildGiftId = gift->Id;
  news.RequestedResourceType = resourceType;
  news.RequestedResourceAmount = gift->Requested;
  TellOthers(asker, news);
  return *gift;
}

void GiveTo(Gift& gift, Account& giver, int64_t amount) {
  const int64_t now = giver.World.Clock.Time();
  gift.Donated += amount;
  auto known = std::ranges::find(gift.Donators, giver.Id, &OrvexNet::GuildGiftDonator::AccountId);
  // Each giver has one entry: giving 5 and later 3 leaves a single entry with 8 and the later
  // time.
  if (known == gift.Donators.end()) known = gift.Donators.insert(known, {giver.Id});
  known->Amount += amount;
  known->Time = now;

  GuildGiftDonation news;
  news.AccountIdDonator = giver.Id;
  news.GuildGiftId = gift.Id;
  // The news tells the amount of this donation, not the total so far.
  news.RequestedResourceAmount = amount;
  news.Timestamp = now;
  TellOthers(giver, news);
}

}  // namespace Backend
