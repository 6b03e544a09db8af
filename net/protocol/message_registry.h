// Which class stands for which command id. Each message class declares itself once, in the .cpp that lists
// its fields:
//
//   const SfcCommand<BuyRequest> BUY("j.buy", {.Critical = CriticalLevel::High});
//   const SfcServerMessage<GameUpdateToken> TOKEN("c.gtk");
//
// The first declares BuyRequest's response class, too; the second is for what the server pushes unasked. That
// happens before main() begins; afterwards the tables are only read, by any thread.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <typeinfo>
#include <unordered_map>

#include "engine/core/object.h"
#include "engine/core/ptr.h"

namespace OrvexNet {

// How much a saved request matters: a low one is forgotten when the player changes devices.
enum class CriticalLevel : int32_t { Low = 0, High = 1 };

struct RequestTraits {
  // Saved on disk until it is answered.
  std::optional<CriticalLevel> Critical;
  // Refused where the rate limiter would hold it back.
  bool CancelInsteadOfQueue = false;
};

struct MessageClass {
  std::string Id;
  const std::type_info* Type;
  Engine::Ptr<Engine::Object> (*New)();
  RequestTraits Traits;
};

class MessageRegistry {
 public:
  static MessageRegistry& Instance();

  // A command id names one class in each table. A second one is remembered and fails every later look-up with
  // AlreadyExistingCommandException: nothing can be thrown while declarations run.
  void AddRequest(const MessageClass& request) { Add(_requests, request); }
  void AddServerMessage(const MessageClass& message) { Add(_serverMessages, message); }

  void Check() const;
  // None when no class declares the id.
  const MessageClass* FindRequest(std::string_view id) const { return Find(_requests, id); }
  const MessageClass* FindServerMessage(std::string_view id) const { return Find(_serverMessages, id); }
  // Throws InvalidOperation for a class that never declared a command.
  const MessageClass& DeclarationOf(const std::type_info& message) const;

 private:
  struct Table {
    std::map<std::string, MessageClass, std::less<>> ById;
    std::unordered_map<std::type_index, const MessageClass*> ByType;
  };
  void Add(Table& table, const MessageClass& message);
  const MessageClass* Find(const Table& table, std::string_view id) const;

  Table _requests, _serverMessages;
  std::exception_ptr _failure;
};

template <class Message>
MessageClass ClassOf(std::string_view id, const RequestTraits& traits = {}) {
  return {std::string(id), &typeid(Message),
          [] { return Engine::Ptr<Engine::Object>(Engine::New<Message>()); }, traits};
}

template <class Message>
struct SfcServerMessage {
  explicit SfcServerMessage(std::string_view id) {
    MessageRegistry::Instance().AddServerMessage(ClassOf<Message>(id));
  }
};

template <class Request>
struct SfcCommand {
  explicit SfcCommand(std::string_view id, const RequestTraits& traits = {}) {
    MessageRegistry::Instance().AddRequest(ClassOf<Request>(id, traits));
    MessageRegistry::Instance().AddServerMessage(ClassOf<typename Request::ResponseType>(id));
  }
};

}  // namespace OrvexNet
