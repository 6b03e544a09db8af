// The player's emotes, badges, titles and skins: those that he owns, and those that he has seen. The answers
// bring PlayerSave's CollectibleSave up to date.
#pragma once
#include "commands/account/emote_deck.h"

namespace Zal {

using CollectibleMaps = std::vector<Ptr<OrvexNet::GameServerMap>>;

class GetCollectiblesList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  CollectibleMaps OwnedCollectibles, DiscoveredCollectibles;
};
class GetCollectiblesList_Request : public SfcRequestFor<GetCollectiblesList_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CollectibleId;  // only this one, and then PlayerSave has no other; all when it is empty
};

// A request about some collectibles, by their ids.
template <class Response>
class CollectiblesRequest : public CriticalRequest<Response> {
 public:
  void Describe(Fields& fields) override {
    fields("clid", CollectibleId);
    CriticalRequest<Response>::Describe(fields);
  }
  std::vector<std::string> CollectibleId;
};

// The player has seen some that he doesn't own.
class DiscoverCollectible_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  CollectibleMaps DiscoveredCollectibles;
};
class DiscoverCollectible_Request : public CollectiblesRequest<DiscoverCollectible_Response> {};

// --- For developers: other servers refuse them.

class ChangedCollectibles_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  CollectibleMaps Collectibles;
  Zal::EmoteDeck EmoteDeck;  // that the player then has; empty when it is as before
};

class UnlockCollectible_Response : public ChangedCollectibles_Response {};
class UnlockCollectible_Request : public CollectiblesRequest<UnlockCollectible_Response> {};

class RemoveCollectible_Response : public ChangedCollectibles_Response {};
class RemoveCollectible_Request : public CollectiblesRequest<RemoveCollectible_Response> {};

}  // namespace Zal
