// Carries several requests to the game server at once. Each is answered as if it had come alone:
//
//   const auto all = New<CompositeCommand>(sequenceCounter);
//   all->Add(*getTopics);
//   all->Add(*getSegments);
#pragma once
#include <vector>

#include "net/protocol/sequence_counter.h"
#include "net/protocol/session_value.h"
#include "net/protocol/sfc_request.h"

namespace OrvexNet {

class CompositeCommandResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  // As they have come, in the order of the requests.
  std::vector<SessionValue> Received;
  // The same, each of its own class.
  std::vector<Engine::Ptr<Engine::Object>> CommandsResponses;
};

class CompositeCommand : public SfcRequestFor<CompositeCommandResponse> {
 public:
  static constexpr const char* ID = "c.c";

  explicit CompositeCommand(Engine::Ptr<SequenceCounter> counter = Engine::New<SequenceCounter>())
      : _counter(std::move(counter)) {}
  void Describe(Engine::Fields& fields) override;
  // As it is now. It gets a sequence id of its own.
  void Add(SfcRequest& request);
  // Answers that can't be read make it fail.
  void OnResponseReceived(const Engine::Ptr<SfcResponse>& response) override;

  std::vector<SessionValue> Carried;

 private:
  const Engine::Ptr<SequenceCounter> _counter;
};

}  // namespace OrvexNet
