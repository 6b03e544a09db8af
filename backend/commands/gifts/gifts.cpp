// Members of an alliance ask each other for DNA, give it, and take what they were given.
#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/commands/gifts/alliance_gifts.h"
#include "backend/commands/gifts/companion_gifts.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/service_table.h"
#include "backend/player/donations.h"
#include "backend/player/evolution.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/tracking.h"
#include "base/values/units_of_time.h"
#include "commands/gifts/gift_messages.h"
#include "commands/gifts/gift_rules.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "net/services/account_services.h"

namespace Backend {

using namespace Zal;
using namespace OrvexNet;

namespace {

std::string SpeciesOf(int64_t resourceType) {
  const auto dna = DataManager::Instance().GetResource<ResourceTypeData>(int32_t(resourceType));
  return dna.As<CreatureDNAResource>() ? dna.As<CreatureDNAResource>()->CreatureData.Guid : "";
}

// Refuses who has left the alliance meanwhile.
AllianceGifts& GiftsFor(Account& player, int64_t alliance) {
  AllianceGifts* const gifts = GiftsOf(player);
  if (!gifts || alliance != AllianceOf(player)->Id) throw Refused(CommandResults::ACCOUNT_NOT_IN_GUILD);
  return *gifts;
}

// --- Asking

const char* CodeOf(RequestStatus status) {
  switch (status) {
    case RequestStatus::Ok:
      return CommandResults::OK;
    case RequestStatus::Cooldown:
      return CommandResults::COOLDOWN;
    case RequestStatus::DailyLimit:
      return CommandResults::DAILY_REQUEST_LIMIT;
    case RequestStatus::WeeklyLimit:
      return CommandResults::WEEKLY_REQUEST_LIMIT;
    case RequestStatus::NotInTimeFrame:
      return CommandResults::NOT_IN_ADMISSIBLE_TIME_FRAME;
    case RequestStatus::ResourceInvalid:
      break;
  }
  return CommandResults::INPUT_INVALID;
}

// The days of the week are the player's. Only developers may say that it is another one than anywhere on earth.
bool IsTimeSomewhere(int64_t offset) {
  return offset >= -12 * Orvex::MS_PER_HOUR && offset <= 14 * Orvex::MS_PER_HOUR;
}

void FollowClock(Account& player, int64_t offset) {
  if (IsTimeSomewhere(offset)) player.Get<Donations>().LocalTimeOffset = offset;
}

RequestStatus CanRequest(const Session& session, const CreateGift_Request& request,
                         const Donations& donations) {
  const Orvex::DateTime now = Orvex::DateTime::FromUnixMilliseconds(session.World->Clock.Time());
  if (request.LocalTimeOffset &&
      (session.World->IsForDevelopers || IsTimeSomewhere(*request.LocalTimeOffset)))
    GiftingTimeWindow::Ahead() =
        Orvex::TimeSpan::FromMilliseconds(*request.LocalTimeOffset) - (now.ToLocal() - now);
  const RequestStatus status = GiftRules::CanRequest(request.ResourceId, donations);
  GiftingTimeWindow::Ahead() = {};
  return status;
}

void Create(Session& session, const CreateGift_Request& request, CreateGift_Response& answer) {
  Account& player = *session.Player;
  GiftsFor(player, request.GuildId);
  if (request.LocalTimeOffset) FollowClock(player, *request.LocalTimeOffset);
  Donations& donations = Donations::Of(player);
  const RequestStatus status = CanRequest(session, request, donations);
  if (status != RequestStatus::Ok) throw Refused(CodeOf(status));
  donations.InfoOf(GiftRules::TypeOf(request.ResourceId))->GiftsRequested++;
  const auto config = GetConfiguration<SocialGiftingConfig>()->GetIndividualGiftingConfig(request.ResourceId);
  donations.GiftDailyInfo.NextRequestTime =
      player.World.Clock.Time() + config->GiftRequestCoolDownInMin * Orvex::MS_PER_MINUTE;
  const Gift& gift = AskForGift(player, request.ResourceId);
  player.Did(DnaRequested{SpeciesOf(request.ResourceId)});
  answer.GuildGiftId = gift.Id;
  answer.ConclusionTimeMillis = gift.Ends;
  answer.RequestedResourceType = gift.ResourceType;
  answer.RequestedResourceAmount = gift.Requested;
  Track(answer, &TrackingConfiguration::GiftingCreate, {{"gift_request_uuid", gift.Id}});
}

// --- Giving

const char* CodeOf(DonationStatus status) {
  switch (status) {
    case DonationStatus::Ok:
      return CommandResults::OK;
    case DonationStatus::Expired:
      return CommandResults::GIFT_EXPIRED;
    case DonationStatus::Completed:
      return CommandResults::GIFT_COMPLETED;
    case DonationStatus::NotEnoughResource:
      return CommandResults::NOT_ENOUGH_RESOURCES;
    case DonationStatus::DonationRewardLimitReached:
      return CommandResults::DAILY_DONATION_REWARD_LIMIT;
    case DonationStatus::WeeklyDonationRewardLimitReached:
      return CommandResults::WEELY_DONATION_REWARD_LIMIT;
    case DonationStatus::CantMakeMoreDonation:
      return CommandResults::DONATION_LIMIT_FOR_GIFT;
    case DonationStatus::ResourceInvalid:
      break;
  }
  return CommandResults::INVALID_RESOURCE;
}

void Donate(Session& session, const DonateGift_Request& request, DonateGift_Response& answer) {
  Account& player = *session.Player;
  Gift* const gift = GiftsFor(player, request.GuildId).Find(request.GiftId);
  if (!gift) throw Refused(CommandResults::GIFT_EXPIRED);
  if (gift->Requester == player.Id) throw Refused(CommandResults::INPUT_INVALID);
  Donations& donations = Donations::Of(player);
  const DonationStatus status = GiftRules::CanDonate(*gift, donations);
  if (status != DonationStatus::Ok) throw Refused(CodeOf(status));

  const int64_t amount = GiftRules::DonationAmountOf(*gift);
  const TypeAmount reward = GiftRules::RewardFor(*gift);
  Payout payout(player);
  payout.Take(int32_t(gift->ResourceType), amount);
  if (const auto resource =
          DataManager::Instance().GetResource<ResourceTypeData>(int32_t(reward.ResourceType)))
    payout.Give(*resource, reward.ResourceAmount);
  payout.Tell(answer);

  GiftPeriodInfo& period = *donations.InfoOf(GiftRules::TypeOf(gift->ResourceType));
  period.DonationsMade++;
  period.AddReward(reward.ResourceType, reward.ResourceAmount);
  DonationItem& item = donations.DonationMap.Donations[std::to_string(gift->Id)];
  item.NumberTimeDonated++;
  item.ExpirationTime = gift->Ends;
  GiveTo(*gift, player, amount);
  const std::string species = SpeciesOf(gift->ResourceType);
  player.Did(DnaDonated{species, amount});
  if (const auto data = DataLink<CreatureStaticData>(species).GetNoWarning())
    GainExperience(player, ExperienceForGift(*data, amount), answer);

  answer.GiftId = gift->Id;
  answer.DonatedAmount = amount;
  answer.DonatedResourceId = gift->ResourceType;
  answer.RewardAccumulatedData.emplace();
  answer.RewardAccumulatedData->ResourceType = reward.ResourceType;
  answer.RewardAccumulatedData->ResourceAmount = period.GetGiftRewardsAccumulated(reward.ResourceType);
  Track(answer, &TrackingConfiguration::GiftingDonate, {{"gift_request_uuid", gift->Id}});
}

// Names no request, but a member who has asked for such a thing. The rules are the same.
void DonateTo(Session& session, const RegisterResourceDonationRequest& request,
              RegisterResourceDonationResponse& answer) {
  const AllianceGifts* const gifts = GiftsOf(*session.Player);
  if (!gifts) throw Refused(CommandResults::ACCOUNT_NOT_IN_GUILD);
  const auto gift = std::ranges::find_if(gifts->All, [&request](const Ptr<Gift>& each) {
    return each->Requester == request.ReceiverAccountId && each->ResourceType == request.Type;
  });
  if (gift == gifts->All.end()) throw Refused(CommandResults::GIFT_EXPIRED);
  if (GiftRules::DonationAmountOf(**gift) != request.Amount) throw Refused(CommandResults::INPUT_INVALID);
  DonateGift_Request donation;
  donation.GiftId = (*gift)->Id;
  donation.AccountIdToDonate = request.ReceiverAccountId;
  donation.GuildId = AllianceOf(*session.Player)->Id;
  DonateGift_Response told;
  Donate(session, donation, told);
  answer.Success = true;
}

// --- Taking

void CollectGift(Session& session, const CollectGift_Request& request, CollectGift_Response& answer) {
  Account& player = *session.Player;
  AllianceGifts& gifts = GiftsFor(player, request.GuildId);
  const Gift* const gift = gifts.Find(request.GiftId);
  if (!gift || gift->Requester != player.Id) throw Refused(CommandResults::NOTHING_TO_COLLECT);
  if (!GiftRules::IsCollectable(*gift)) throw Refused(CommandResults::CANT_COLLECT);
  const auto dna = DataManager::Instance().GetResource<ResourceTypeData>(int32_t(gift->ResourceType));
  if (!dna) throw Refused(CommandResults::INVALID_RESOURCE);
  Payout payout(player);
  payout.Context = CollectionContext::Social;
  payout.Give(*dna, gift->Donated);
  payout.Tell(answer);
  answer.GiftId = request.GiftId;
  Track(answer, &TrackingConfiguration::GiftingCollect, {{"gift_request_uuid", request.GiftId}});
  std::erase_if(gifts.All, [&](const auto& one) { return one->Id == request.GiftId; });
}

// --- For developers

void GiveBackLimits(Session& session, const DebugEditGift_Request& request, DebugEditGift_Response& answer) {
  RequireDeveloper(session);
  Donations& donations = Donations::Of(*session.Player);
  if (request.ResetWeeklyRequestAdmissibleTime) donations.GiftWeeklyInfo = {};
  GiftDailyInfo& day = donations.GiftDailyInfo;
  GiftWeeklyInfo& week = donations.GiftWeeklyInfo;
  if (request.ResetCooldown) day.NextRequestTime = 0;
  if (request.ResetDailyRequestLimit) day.GiftsRequested = 0;
  if (request.ResetWeeklyRequestLimit) week.GiftsRequested = 0;
  if (request.ResetDailyDonationRewardLimit) day.GiftRewardsAccumulated.clear();
  if (request.ResetWeeklyDonationRewardLimit) week.GiftRewardsAccumulated.clear();
  if (request.ResetGiftDonationLimit) donations.DonationMap.Donations.clear();
  answer.DonationSave = Donations::Of(*session.Player);
}

// --- The list, as the web services tell it

void TellGifts(Account& player, const NoBody&, GuildGiftListResponse& answer) {
  const Alliance* const alliance = AllianceOf(player);
  if (!alliance) return void(answer.Failure = GuildGiftListResponse::FailureReason::AccountNotInGuild);
  // First: what nobody has given anything for is forgotten after a day.
  LetCompanionsGive(player.World, alliance->Id);
  LetCompanionAsk(player);
  const AllianceGifts* const gifts = GiftsOf(player);
  for (const auto& gift : gifts->All) answer.Gifts.push_back(Engine::New<GuildGift>(*gift));
}

void TellDonators(Account& player, const GuildGiftDonatorListBody& body,
                  GuildGiftDonatorListResponse& answer) {
  using Reason = GuildGiftDonatorListResponse::FailureReason;
  AllianceGifts* const gifts = GiftsOf(player);
  if (!gifts) return void(answer.Failure = Reason::AccountNotInGuild);
  const Gift* const gift = gifts->Find(body.GiftId);
  if (!gift) return void(answer.Failure = Reason::GuildGiftNotFound);
  std::ranges::copy_if(gift->Donators, std::back_inserter(answer.Donators),
                       [&](const GuildGiftDonator& one) { return one.Time >= body.Since.value_or(0); });
}

// Giving counts it. Here, the member hears whether it has arrived.
void ConfirmDonation(Account& player, const TrackGuildGiftDonationBody& body,
                     TrackGuildGiftDonationResponse& answer) {
  using Reason = TrackGuildGiftDonationResponse::FailureReason;
  AllianceGifts* const gifts = GiftsOf(player);
  if (!gifts) return void(answer.Failure = Reason::AccountNotInGuild);
  const Gift* const gift = gifts->Find(body.GiftId);
  const bool isKnown = gift && gift->Requester == body.Requester && gift->ResourceType == body.ResourceType &&
                       std::ranges::any_of(gift->Donators, [&](const GuildGiftDonator& one) {
                         return one.AccountId == player.Id && one.Amount >= body.Amount;
                       });
  if (!isKnown) answer.Failure = Reason::GuildGiftNotFound;
}

// What others have given already would be lost.
void Discard(Account& player, const DeleteGuildGiftBody& body, DeleteGuildGiftResponse& answer) {
  using Reason = DeleteGuildGiftResponse::FailureReason;
  AllianceGifts* const gifts = GiftsOf(player);
  if (!gifts) return void(answer.Failure = Reason::AccountNotInGuild);
  const auto removed = std::erase_if(gifts->All, [&](const auto& gift) {
    return gift->Id == body.GiftId && gift->Requester == player.Id && gift->Donated == 0;
  });
  if (removed == 0) answer.Failure = Reason::GuildGiftNotFound;
}

// Who leaves takes along what he was given.
void TakeAlong(Account& player, const AllianceLeft& left) {
  AllianceGifts* const gifts = player.World.States.Find<AllianceGifts>(std::to_string(left.Alliance));
  if (!gifts) return;
  for (const auto& gift : gifts->All) {
    const auto dna = DataManager::Instance().GetResource<ResourceTypeData>(int32_t(gift->ResourceType));
    if (gift->Requester == player.Id && gift->Donated > 0 && dna) Payout(player).Add(*dna, gift->Donated);
  }
  std::erase_if(gifts->All, [&player](const auto& gift) { return gift->Requester == player.Id; });
}

}  // namespace

const Area GIFT_COMMANDS([](CommandTable& commands) {
  commands.Add<CreateGift_Request>(&Create);
  commands.Add<DonateGift_Request>(&Donate);
  commands.Add<RegisterResourceDonationRequest>(&DonateTo);
  commands.Add<CollectGift_Request>(&CollectGift);
  commands.Add<DebugEditGift_Request>(&GiveBackLimits);
  commands.Add<ResetWeeklyGiftSave_Request>(
      [](Session& session, const ResetWeeklyGiftSave_Request& request, ResetWeeklyGiftSave_Response& answer) {
        FollowClock(*session.Player, request.LocalTimeOffset);
        answer.DonationSave = Donations::Of(*session.Player);
      });
  commands.Add<GetDonationInfo_Request>(
      [](Session& session, const GetDonationInfo_Request&, GetDonationInfo_Response& answer) {
        answer.DonationSave = Donations::Of(*session.Player);
      });
});
const Area GIFT_SERVICES([](ServiceTable& services) {
  services.Add<GetGuildGiftListRequest>(&TellGifts);
  services.Add<GetGuildGiftDonatorListRequest>(&TellDonators);
  services.Add<DeleteGuildGiftRequest>(&Discard);
  services.Add<TrackGuildGiftDonationRequest>(&ConfirmDonation);
});
const Area GIFT_DEEDS([](Deeds& deeds) {
  deeds.On<AllianceLeft>(&TakeAlong);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Donations>(); });
});

}  // namespace Backend
