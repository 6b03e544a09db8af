// What goes wrong with the values and messages of the session protocol.
#pragma once
#include "engine/core/error.h"

namespace OrvexNet {

// Received bytes that break off, or that go beyond the limits set for them.
class MalformedDataException : public Engine::Error {
  using Error::Error;
};
class UnsupportedDataTypeException : public Engine::Error {
  using Error::Error;
};
class MissingNonOptionalParameterException : public Engine::Error {
  using Error::Error;
};
class TypeMismatchException : public Engine::Error {
  using Error::Error;
};
// A name that a table doesn't hold.
class KeyNotFoundException : public Engine::Error {
  using Error::Error;
};
class AlreadyExistingCommandException : public Engine::Error {
 public:
  AlreadyExistingCommandException(const std::string& message, std::string key, std::string firstType,
                                  std::string secondType)
      : Error(message),
        Key(std::move(key)),
        FirstType(std::move(firstType)),
        SecondType(std::move(secondType)) {}
  const std::string Key, FirstType, SecondType;
};

// Whether a caught failure is of this type. None isn't.
template <class T>
bool Is(const std::exception_ptr& failure) {
  try {
    if (failure) std::rethrow_exception(failure);
  } catch (const T&) {
    return true;
  } catch (...) {
  }
  return false;
}

}  // namespace OrvexNet
