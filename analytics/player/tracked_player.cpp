#include "analytics/player/tracked_player.h"

#include <ranges>
#include <span>

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/firebase_analytics_manager.h"
#include "analytics/hub/properties.h"
#include "base/json/json_value.h"
#include "base/values/text.h"
#include "commands/account/emote_deck.h"
#include "commands/battle_pass/battle_pass_save.h"
#include "commands/returning/welcome_back_save.h"
#include "commands/session/tracking_save.h"
#include "core/device/layout_helper.h"
#include "core/util/util.h"
#include "creatures/stats/creature_helper.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/social/emote_data.h"
#include "platform/consent/privacy_settings.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "social/alliance_missions/guild_mission_manager.h"
#include "social/gamer_id_provider.h"
#include "social/referral/referral_news.h"

namespace Zal {

namespace {

using Texts = std::vector<std::string>;
using Numbers = std::vector<int64_t>;
using Tracked = TrackingConfiguration;

void Tell(AnalyticsUtilities::PropertyEntry property, std::any value) {
  AnalyticsUtilities::SetUserProperty(property, std::move(value));
}
// The platform's own analytics hear of it, too.
template <class T>
void TellAlsoPlatform(AnalyticsUtilities::PropertyEntry property, const T& value) {
  Tell(property, value);
  FirebaseAnalyticsManager::SetUserProperty(property, value);
}

int64_t AmountOf(SorvelResourceType type) {
  return ResourceManager::Instance().GetCurrencyAmount(int32_t(type));
}

using Balance = std::pair<AnalyticsUtilities::PropertyEntry, SorvelResourceType>;
void TellAmounts(std::span<const Balance> balances) {
  for (const auto& [property, type] : balances) Tell(property, AmountOf(type));
}

void TellProgress(const PlayerSave& save) {
  const PlayerStatus& status = *save.PlayerStatus;
  const auto owned = int32_t(save.OwnedCreatures().size());
  Tell(&Tracked::UnlockedCreatures, owned);
  Tell(&Tracked::LockedCreatures, int32_t(std::ranges::distance(GetTable<CreatureStaticData>())) - owned);
  Tell(&Tracked::BookMarkListSize, save.GetBookmarkedCreatureSizeForTracking());
  TellAlsoPlatform(&Tracked::TrophyBalance, status.Trophies);
  Tell(&Tracked::Experience, status.Experience);
  Tell(&Tracked::BattleWon, status.MatchWinCount);
  Tell(&Tracked::BattleLost, status.MatchLoseCount);
  Tell(&Tracked::BattlePlayed, status.MatchWinCount + status.MatchLoseCount + status.MatchDrawCount);
  Tell(&Tracked::PellithClub, save.IsPellithClub);
  const auto& account = PlayerSave::Instance().Get<TrackingSave>();
  Tell(&Tracked::UserCreationEpoch, account.TimeCreation);
  Tell(&Tracked::UserCreationDate,
       Util::FormatDate(Orvex::DateTime::FromUnixMilliseconds(account.TimeCreation)));
  Tell(&Tracked::IsSampleUser, account.IsSampleUser);
  Tell(&Tracked::NumberRecruitsRemoved, int32_t(status.TotalRecruitsRemoved));
  if (const auto arena = DataManager::Instance().GetMyAccountCurrentArenaData()) {
    TellAlsoPlatform(&Tracked::Arena, arena->DevName);
    Tell(&Tracked::CurrentArenaOrder, arena->TypeId);
  }
  if (const auto highest = DataManager::Instance().GetArenaData(status.UnlockedRewardArena))
    TellAlsoPlatform(&Tracked::TopAnrena, highest->DevName);
}

void TellBalances() {
  TellAlsoPlatform(&Tracked::HardcashBalance, AmountOf(SorvelResourceType::Hardcash));
  TellAlsoPlatform(&Tracked::SoftcashBalance, AmountOf(SorvelResourceType::Softcash));
  const Balance balances[] = {{&Tracked::DartBalance, SorvelResourceType::Dart},
                              {&Tracked::BalanceCaringFood, SorvelResourceType::Caring_Food},
                              {&Tracked::BalanceCaringPlay, SorvelResourceType::Caring_Play},
                              {&Tracked::BalanceCaringInteraction, SorvelResourceType::Caring_Interaction}};
  TellAmounts(balances);
  Texts names;
  Numbers amounts;
  for (const auto& [_, resource] : GetTable<ResourceTypeData>()) {
    const int64_t amount =
        resource.As<PheromoneResourceData>() ? AmountOf(SorvelResourceType(resource->TypeId)) : 0;
    if (amount > 0) names.push_back(resource->DevName), amounts.push_back(amount);
  }
  Tell(&Tracked::ScentCapsuleName, names);
  Tell(&Tracked::BalanceScentCapsules, amounts);
}

// The levels of its boosts.
std::string BoostsOf(const ICreature& creature) {
  using enum AepTierData::AttributeType;
  const auto level = [&creature](AepTierData::AttributeType type) {
    return CreatureHelper::GetBoost(creature, type).Level;
  };
  return Orvex::Format("[{0},{1},{2}]", level(Health), level(Attack), level(Speed));
}

// Lists that go in step, also with those of the boosts.
void TellCreatures(const PlayerSave& save) {
  Texts names, rarities, levels;
  Numbers dna;
  for (const auto& creature : save.AllCreatures()) {
    const auto rarity = creature->Data ? creature->Data->Rarity() : nullptr;
    names.push_back(creature->Data ? creature->Data->DevName : NOT_AVAILABLE);
    rarities.push_back(rarity ? rarity->DevName : NOT_AVAILABLE);
    dna.push_back(creature->Dna);
    levels.push_back(creature->Level < 1 ? NOT_AVAILABLE : std::to_string(creature->Level));
  }
  Tell(&Tracked::CreatureNames, names);
  Tell(&Tracked::CreatureRarities, rarities);
  Tell(&Tracked::CreatureDnas, dna);
  Tell(&Tracked::CreaturLevel, levels);
}

// What welcomes him after a long time. The date's parts stand one after the other, as the 5th of January 2024 in 202415.
void TellReturn(const WelcomeBackSave& save) {
  const auto& pass = save.ReturnerPass;
  int32_t start = 0;
  if (pass) {
    const Orvex::DateTime began(pass->PassStartTimestamp);
    start = std::stoi(Orvex::Format("{0}{1}{2}", began.Year(), began.Month(), began.Day()));
  }
  Tell(&Tracked::ReturnerPassVip, std::string(!pass                  ? NOT_AVAILABLE
                                              : pass->PlayerOwnsPass ? "Paid"
                                                                     : "Free"));
  Tell(&Tracked::ReturnerPassNode, pass ? pass->CurrentStepIndex : -1);
  Tell(&Tracked::ReturnerPassStart, start);
}

}  // namespace

void TrackedPlayer::TellDeck() {
  Orvex::JsonValue::Object levels;
  for (const auto& creature : PlayerSave::Instance().GetCreaturesInDeck(CreatureDeckContextId::PVP))
    if (creature && creature->Data) levels[creature->Data->DevName] = creature->Level;
  Tell(&Tracked::TeamCreatures, Orvex::JsonValue(levels).ToJson());
}

void TrackedPlayer::TellBoosts() {
  const Balance balances[] = {
      {&Tracked::BalanceAEPHealth, SorvelResourceType::AEP_Health},
      {&Tracked::BalanceAEPAttack, SorvelResourceType::AEP_Attack},
      {&Tracked::BalanceAEPSpeed, SorvelResourceType::AEP_Speed},
      {&Tracked::BalanceAEPHealthResetToken, SorvelResourceType::AEP_Health_Reset_Token},
      {&Tracked::BalanceAEPAttackResetToken, SorvelResourceType::AEP_Attack_Reset_Token},
      {&Tracked::BalanceAEPSpeedResetToken, SorvelResourceType::AEP_Speed_Reset_Token}};
  TellAmounts(balances);
  Texts levels;
  for (const auto& creature : PlayerSave::Instance().AllCreatures())
    levels.push_back(creature->Data ? BoostsOf(*creature) : "[na, na, na]");
  Tell(&Tracked::CreatureAttributesTiers, levels.empty() ? Texts{NOT_AVAILABLE} : levels);
}

void TrackedPlayer::TellCollectibles() {
  const CollectibleSave& save = PlayerSave::Instance().CollectibleSave;
  // Of the emotes, only those that are images.
  const auto isCounted = [](const CollectibleTypeData& one, std::string_view type) {
    const auto* const emote = dynamic_cast<const EmoteData*>(&one);
    return one.Type == type && (!emote || emote->TypeEmote == TypeEmote::Image);
  };
  const auto count = [&isCounted](std::string_view type) {
    int32_t known = 0;
    for (const auto& [_, one] : GetTable<CollectibleTypeData>())
      known += isCounted(*one, type) && !one->HideForRelease;
    return known;
  };
  Texts emotes, titles, titleIds;
  int32_t images = 0;
  for (const auto& owned : save.OwnedCollectibles()) {
    images += isCounted(*owned, CollectibleParameters::CollectibleTypeEmote);
    if (owned->Type == CollectibleParameters::CollectibleTypeEmote) emotes.push_back(owned->GetDevName());
    if (owned->Type != CollectibleParameters::CollectibleTypeTitle) continue;
    const auto title = owned.As<PlayerTitleData>();
    titles.push_back(title ? title->GetTitleNameForTracking() : owned->GetDevName());
    titleIds.push_back(owned->Id);
  }
  Tell(&Tracked::NbUnlockedEmotes, images);
  Tell(&Tracked::NbLockedEmotes, count(CollectibleParameters::CollectibleTypeEmote) - images);
  Tell(&Tracked::UnlockedEmoteIds, emotes);
  Tell(&Tracked::NbUnlockedTitles, int32_t(titles.size()));
  Tell(&Tracked::NbLockedTitles, count(CollectibleParameters::CollectibleTypeTitle) - int32_t(titles.size()));
  Tell(&Tracked::UnlockedTitleNames, titles);
  Tell(&Tracked::UnlockedTitleGuids, titleIds);
}

void TrackedPlayer::TellAppearance() {
  PlayerSave& save = PlayerSave::Instance();
  const GamerInfo me = GamerIdProvider::Instance().MyGamerInfo();
  const bool hasName = !me.GamerId.empty();
  Tell(&Tracked::GamerId, hasName ? GamerIdProvider::GetPseudoFromGamerId(me.GamerId) : NOT_AVAILABLE);
  Tell(&Tracked::GamerIdTag, hasName ? GamerIdProvider::GetTagFromGamerId(me.GamerId) : NOT_AVAILABLE);
  DataManager& data = DataManager::Instance();
  if (const auto title = data.GetPlayerTitleDataFromTitleIndex(save.PlayerStatus->Title)) {
    Tell(&Tracked::PlayerCurrentTitleName, title->GetTitleNameForTracking());
    Tell(&Tracked::PlayerCurrentTitleGuid, title->Id);
  }
  if (const auto badge = data.GetPlayerBadgeDataFromIconIndex(int32_t(me.IconId))) {
    Tell(&Tracked::PlayerCurrentBadgeName, badge->GetBadgeNameForTracking());
    Tell(&Tracked::PlayerCurrentBadgeGuid, badge->Id);
  }
  Texts emotes;
  if (save.Has<EmoteDeck>()) {
    for (const std::string& id : save.Get<EmoteDeck>().EmoteIdList) {
      const auto emote = DataLink<CollectibleTypeData>(id).GetNoWarning();
      emotes.push_back(emote ? emote->GetDevName() : id);
    }
  }
  Tell(&Tracked::EmoteDeck, emotes);
}

void TrackedPlayer::TellRecruits() {
  const ReferredFriendSave& save = ReferralNews::Save();
  const auto idOf = [](const RecruitSlotProgress& one) { return one.ReferredFriendInfo.FriendAccountId; };
  const int64_t mentor = save.MentorProgress ? idOf(*save.MentorProgress) : 0;
  Tell(&Tracked::MentorId, mentor > 0 ? std::to_string(mentor) : NOT_AVAILABLE);
  Texts recruits;
  for (const RecruitSlotProgress& recruit : save.Recruits())
    if (idOf(recruit) > 0) recruits.push_back(std::to_string(idOf(recruit)));
  Tell(&Tracked::RecruitIds, recruits);
}

void TrackedPlayer::TellBattlePass() {
  const auto& pass = PlayerSave::Instance().Get<BattlePassSave>();
  Tell(&Tracked::CurrentBattlePassNode, pass.CurrentStepIndex);
  Tell(&Tracked::BattlePassPremiumUser, pass.PlayerOwnsGrandPremiumPass);
  Tell(&Tracked::BattlePassPaidTrackUser, pass.PlayerOwnsPass);
}

void TrackedPlayer::TellAllianceMissions() {
  Orvex::JsonValue::Object tiers;
  for (const auto& track : GuildMissionManager::Instance().All())
    if (!track->IsOld) tiers[track->Guid] = int32_t(track->ActiveIndex());
  Tell(&Tracked::CurrentGuildMissionTier, tiers.empty() ? NOT_AVAILABLE : Orvex::JsonValue(tiers).ToJson());
}

void TrackedPlayer::TellAdParticipation() {
  const bool mayAdvertise =
      PrivacySettings::IsValid() && PrivacySettings::Instance().Allows(PrivacyChoice::Advertising);
  Tell(&Tracked::AdParticipation, std::string(mayAdvertise ? "enable" : "disable"));
}

void TrackedPlayer::TellAtSessionStart() {
  PlayerSave& save = PlayerSave::Instance();
  Tell(&Tracked::DiagonalScreenSize, LayoutHelper::GetDiagonalScreenSize());
  TellProgress(save);
  TellBalances();
  TellCreatures(save);
  TellBoosts();
  TellCollectibles();
  TellAppearance();
  if (save.Has<ReferredFriendSave>()) TellRecruits();
  if (save.Has<WelcomeBackSave>()) TellReturn(save.Get<WelcomeBackSave>());
  TellAdParticipation();
}

}  // namespace Zal
