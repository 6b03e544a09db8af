// The bases of the game's requests, answers and pushes. A command's own classes add their fields and then
// call their base's Describe.
#pragma once
#include <map>
#include <optional>
#include <string>

#include "commands/framework/command_results.h"
#include "commands/framework/tracking_data.h"
#include "net/protocol/sfc_request.h"

namespace Zal {

using Engine::Fields;
using Engine::New;
using Engine::Optional;
using Engine::Ptr;
using OrvexNet::CriticalLevel;
using OrvexNet::SfcCommand;
using OrvexNet::SfcRequestFor;
using OrvexNet::SfcResponse;
using OrvexNet::SfcServerEvent;
using OrvexNet::SfcServerMessage;

// A request that the server applies once, however often it arrives: it carries the time at which it was first
// sent.
class ICriticalRequest {
 public:
  virtual ~ICriticalRequest() = default;
  int64_t KeyTimeStamp = 0;  // milliseconds of server time
};
template <class Response>
class CriticalRequest : public SfcRequestFor<Response>, public ICriticalRequest {
 public:
  void Describe(Fields& fields) override {
    fields("kts", KeyTimeStamp);
    SfcRequestFor<Response>::Describe(fields);
  }
};

// A request that carries a number of its own, so that the server knows it when it reaches it twice: what it
// costs is paid once. The number comes by itself when the request is sent. Critical ones have
// CriticalRequest<Response> as their base.
class IOperationRequest {
 public:
  virtual ~IOperationRequest() = default;
  // Whoever gets no answer and soon asks for the same means the same one, unless this says otherwise or it is critical.
  virtual bool IsMeantAnew() const { return false; }
  int64_t OperationUID = 0;
};
template <class Response, class Base = SfcRequestFor<Response>>
class OperationRequest : public Base, public IOperationRequest {
 public:
  void Describe(Fields& fields) override {
    fields("o", OperationUID);
    Base::Describe(fields);
  }
};

// One that begins something, or asks how things are: others may have ended it meanwhile. What the server tells in a message
// of its own wouldn't come again either. So asking for the same once more is another operation.
template <class Response>
class MomentaryRequest : public OperationRequest<Response> {
 public:
  bool IsMeantAnew() const final { return true; }
};

// A request within a running match or lobby.
template <class Response>
class LoopRequest : public SfcRequestFor<Response> {
 public:
  void Describe(Fields& fields) override {
    fields("lu", LoopUUID);
    fields("from", From, Optional{});
    SfcRequestFor<Response>::Describe(fields);
  }
  std::string LoopUUID;
  std::optional<int64_t> From;  // the account for which it is sent
};

// The status of an answer, and what it asks to be reported.
struct ICommand_Response_Results {
  virtual ~ICommand_Response_Results() = default;
  std::string Result;
  Ptr<ToTrackData> Log;
};

class Command_Response_Results : public SfcResponse, public ICommand_Response_Results {
 public:
  void Describe(Fields& fields) override;
};
class Command_Response_OptionalResults : public SfcResponse, public ICommand_Response_Results {
 public:
  void Describe(Fields& fields) override;
};
// A message that the server pushes.
class CommandEventsResults : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::string Result;
  Ptr<ToTrackData> Log;
};

// Whether the server did what a command asked: there is an answer of the command's own class, and it says so.
bool HasSucceeded(const Ptr<SfcResponse>& response);

// Says in the log why a command failed, in the words that all commands share. Those for its own codes come from
// the command: LogResult(CommandId, result, {{CommandResults::DOES_NOT_EXIST, "This mail is gone"}}).
// Nothing is logged of a code without words.
void LogResult(const std::string& commandId, const std::string& result,
               const std::map<std::string, std::string>& ownTexts = {});

}  // namespace Zal
