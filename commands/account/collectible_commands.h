// The player's emotes, badges, titles and skins: those that he owns, and those that he has seen. The answers
// bring PlayerSave's CollectibleSave up to date.
#pragma once
#include "commands/account/emote_deck.h"

namespace Zal {

using CollectibleMaps = std::vector<Ptr<OrvexNet::GameServerMap>>;

// Ends with EventDelegate::CollectibleListRetrieved when the server has answered.
class GetCollectiblesList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  CollectibleMaps OwnedCollectibles, DiscoveredCollectibles;
};
class GetCollectiblesList_Request : public SfcRequestFor<GetCollectiblesList_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CollectibleId;  // only this one; all when it is empty
};
class GetCollectiblesList_Dispatcher : public NetworkCommand<GetCollectiblesList_Request> {
 public:
  explicit GetCollectiblesList_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_COLLECTIBLES_LIST) {}

 protected:
  void Fill(GetCollectiblesList_Request& request) override;
  void CommandCallBack(const Ptr<GetCollectiblesList_Response>& response) override;
};

// A request about some collectibles. Their ids stand under COLLECTIBLE_ID in the arguments.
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
class DiscoverCollectible_Dispatcher : public NetworkCommand<DiscoverCollectible_Request> {
 public:
  static constexpr const char* COLLECTIBLE_ID = "clid";  // std::vector<std::string>

  explicit DiscoverCollectible_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::DISCOVER_COLLECTIBLE, {.WaitsForAnswer = true}) {}

 protected:
  void Fill(DiscoverCollectible_Request& request) override;
  void CommandCallBack(const Ptr<DiscoverCollectible_Response>& response) override;
};

// --- For developers: other servers refuse them.

class ChangedCollectibles_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  CollectibleMaps Collectibles;
  Zal::EmoteDeck EmoteDeck;  // that the player then has; empty when it is as before
};

class UnlockCollectible_Response : public ChangedCollectibles_Response {};
class UnlockCollectible_Request : public CollectiblesRequest<UnlockCollectible_Response> {};
class UnlockCollectible_Dispatcher : public NetworkCommand<UnlockCollectible_Request> {
 public:
  explicit UnlockCollectible_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::UNLOCK_COLLECTIBLE, {.WaitsForAnswer = true}) {}

 protected:
  void Fill(UnlockCollectible_Request& request) override;
  void CommandCallBack(const Ptr<UnlockCollectible_Response>& response) override;
};

class RemoveCollectible_Response : public ChangedCollectibles_Response {};
class RemoveCollectible_Request : public CollectiblesRequest<RemoveCollectible_Response> {};
class RemoveCollectible_Dispatcher : public NetworkCommand<RemoveCollectible_Request> {
 public:
  explicit RemoveCollectible_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::REMOVE_COLLECTIBLE, {.WaitsForAnswer = true}) {}

 protected:
  void Fill(RemoveCollectible_Request& request) override;
  void CommandCallBack(const Ptr<RemoveCollectible_Response>& response) override;
};

}  // namespace Zal
