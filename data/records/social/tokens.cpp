/*
 * Gives each social record type a short string token in the TypeTokens that the caller passes in.
 * The one function keeps no state and hands nothing back; its whole effect is the entries it adds.
 * No token occurs twice in the list, and a new entry has to keep it so for the tokens to tell the
 * types apart.
 */
#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/social/emote_data.h"
#include "data/records/social/ftci_data.h"
#include "data/records/social/gift_allowed_object.h"
#include "data/records/social/guild_sorting.h"
#include "data/records/social/referred_friends.h"
#include "data/records/social/social_gifting.h"
#include "data/records/social/social_resource_data.h"

namespace Zal {

void RegisterSocialRecords(TypeTokens& tokens) {
  // Tokens are written out, not derived from the class name, so renaming a class leaves its token
  // as it is.
  tokens.Add<DailyGiftingConfig>("Sigdcf");
  tokens.Add<GiftAllowedObject>("Sdaoa");
  tokens.Add<GiftAllowedRarity>("Sdara");
  tokens.Add<GiftAllowedResoruce>("Sdare");
  tokens.Add<GiftingTimeWindow>("Sftw");
  tokens.Add<SocialGifReward>("Src");
  tokens.Add<SocialGifting>("Scg");
  tokens.Add<SocialGiftingConfig>("Sgcf");
  tokens.Add<WeeklyGiftingConfig>("Sigwcf");

  tokens.Add<FriendshipProgressItem>("FrPrIt");
  tokens.Add<FriendshipProgressTracker>("FrPrTr");
  tokens.Add<GuildListSortConfigurationData>("GiLiSoCoDa");
  tokens.Add<IconElement>("IcEl");
  tokens.Add<IconElementsList>("IcElLi");
  tokens.Add<MalusDifferenceTrophies>("MaDiTr");
  tokens.Add<ReferredFriendConfig>("ReFrCf");
  tokens.Add<ReferredFriendTriggers>("ReFrTr");
  tokens.Add<SocialResourceData>("SocRDa");
  tokens.Add<SocialUrls>("SoUrlTyDB");

  tokens.Add<EmoteData>("EmDa");
  tokens.Add<EmoteDataWrapper>("EmDaWr");
  tokens.Add<EmoteTrayData>("EmTrDa");
  tokens.Add<EmoteTrayDataWrapper>("EmTrDaWr");
  tokens.Add<FtciConfigData>("FtCoDa");
  tokens.Add<FtciGiftData>("FtGiDa");
  tokens.Add<FtciGlobalConfig>("FtGlCo");
}

}  // namespace Zal
