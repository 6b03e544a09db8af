// For tests: commands of which the server counts how often it applies them, so that a lost one and one that
// is applied twice both show.
#pragma once
#include "backend/framework/command_table.h"
#include "backend/test_client.h"
#include "commands/framework/messages.h"

namespace Backend {

struct CountedResponse : OrvexNet::SfcResponse {
  void Describe(Engine::Fields& fields) override;
  // How many gifts the account has had, with this one.
  int64_t Number = 0;
};

// Must not be lost; those of an odd kind only matter on the same device. Requests of one command wait for
// each other, so there are several kinds.
template <int Kind>
struct GiftRequest : Zal::CriticalRequest<CountedResponse> {};
// Asks for the number alone, and may be asked again.
template <int Kind>
struct CountRequest : OrvexNet::SfcRequestFor<CountedResponse> {};
constexpr int KINDS = 10;

// A server that knows these commands. It calls back while it applies a gift, before the answer leaves.
Settings SettingsWithGifts(const Engine::Folder& folder, std::function<void(int64_t number)> applying = {});

using Answer = Engine::Task<Engine::Ptr<OrvexNet::SfcResponse>>;
// 0 when there is none.
int64_t NumberIn(const Answer& answer);
// Answers the gift's number.
int64_t Give(TestClient& client, int64_t keyTime);
int64_t CountGifts(TestClient& client);
// Of the server that keeps its state there.
size_t CountAccounts(const Engine::Folder& folder);

}  // namespace Backend
