#include "net/protocol/message_registry.h"

#include "net/protocol/errors.h"

namespace OrvexNet {

MessageRegistry& MessageRegistry::Instance() {
  static MessageRegistry registry;
  return registry;
}

void MessageRegistry::Add(Table& table, const MessageClass& message) {
  const auto [place, added] = table.ById.try_emplace(message.Id, message);
  if (added) {
    table.ByType.try_emplace(*message.Type, &place->second);
  } else if (*place->second.Type != *message.Type && !_failure) {
    const std::string first = Engine::ReadableTypeName(message.Type->name());
    const std::string second = Engine::ReadableTypeName(place->second.Type->name());
    _failure = std::make_exception_ptr(AlreadyExistingCommandException(
        "A " + first + " with the same key \"" + message.Id + "\" has been already defined. " + first +
            "'s types are \"" + first + "\" and \"" + second + "\".",
        message.Id, first, second));
  }
}

const MessageClass* MessageRegistry::Find(const Table& table, std::string_view id) const {
  Check();
  const auto found = table.ById.find(id);
  return found == table.ById.end() ? nullptr : &found->second;
}

const MessageClass& MessageRegistry::DeclarationOf(const std::type_info& message) const {
  Check();
  for (const Table* table : {&_requests, &_serverMessages}) {
    const auto found = table->ByType.find(message);
    if (found != table->ByType.end()) return *found->second;
  }
  throw Engine::InvalidOperation(Engine::ReadableTypeName(message.name()) + " declares no command.");
}

void MessageRegistry::Check() const {
  if (_failure) std::rethrow_exception(_failure);
}

}  // namespace OrvexNet
