// The DNA that members of the player's alliance have asked for, himself included, and what he does about it. The list follows
// the server while he is in an alliance; EventDelegate::ReadGuildGiftEvent says when it has changed. Main thread only.
#pragma once
#include <set>

#include "commands/gifts/gift_news.h"
#include "commands/gifts/gift_rules.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class SocialGiftManager : public ComponentSingleton<SocialGiftManager> {
 public:
  using Gift = OrvexNet::GuildGift;
  using Donators = std::vector<OrvexNet::GuildGiftDonator>;

  // What the player could ask for now; Invalid with the time until he can ask again, and why he can't.
  struct Offer {
    SocialGiftType Type = SocialGiftType::Invalid;
    int64_t Wait = 0;  // milliseconds
    const char* Reason = "";
  };
  static Offer WhatCanBeAsked();
  static bool IsOwn(const Gift& gift);

  // The player's own first, then those of others that are neither complete nor over.
  const std::vector<Engine::Ptr<Gift>>& Gifts() const { return _gifts; }
  // The list of the last minute is good enough.
  void Refresh();
  // Something has changed.
  void ForceRefresh();
  // He has looked at what others ask for, which needs no badge any more.
  void MarkSeen();

  // When the server refuses, the player has been told why.
  static Engine::Task<bool> RequestGift(int64_t resourceId);
  static void TellWhyNotAsked(const std::string& result);
  static Engine::Task<bool> Donate(const Gift& gift);
  static Engine::Task<bool> Collect(const Gift& gift);
  static Engine::Task<bool> Discard(const Gift& gift);
  // The most generous first.
  static Engine::Task<Donators> GetDonators(int64_t giftId);

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void FollowGuild();
  static Engine::Task<> Fetch();
  void Take(const std::vector<Engine::Ptr<Gift>>& gifts);
  void ShowBadges();
  void TellOfDonation(const GuildGiftDonation& donation);

  std::vector<Engine::Ptr<Gift>> _gifts;
  int64_t _guildId = 0;
  bool _isAsking = false, _asksAgain = false;
  float _untilRefresh = 0;  // seconds
  SocialGiftType _lastOffer = SocialGiftType::Invalid;
  std::set<std::pair<int64_t, int64_t>> _thanked;  // for which gift whom
};

}  // namespace Zal
