// The typed errors that a broken contract throws. Expected failures are values, never errors.
#pragma once
#include <exception>
#include <stdexcept>
#include <string>

namespace Engine {

class Error : public std::runtime_error {
 public:
  explicit Error(const std::string& message, std::exception_ptr cause = nullptr)
      : std::runtime_error(message), _cause(std::move(cause)) {}

  // The failure that led to this one, or none.
  std::exception_ptr Cause() const { return _cause; }

 private:
  std::exception_ptr _cause;
};

class InvalidOperation : public Error {
  using Error::Error;
};
class InvalidCast : public Error {
  using Error::Error;
};
class NotSupported : public Error {
  using Error::Error;
};
class FormatError : public Error {
  using Error::Error;
};
class RangeError : public Error {
  using Error::Error;
};
class FileError : public Error {
  using Error::Error;
};
class TimeoutError : public Error {
  using Error::Error;
};

// An argument that the operation can't take.
class ArgumentError : public Error {
  using Error::Error;
};
class ArgumentMissing : public ArgumentError {
 public:
  explicit ArgumentMissing(const std::string& parameter)
      : ArgumentError("Value cannot be null. (Parameter '" + parameter + "')"), Parameter(parameter) {}
  const std::string Parameter;
};

// A reference was followed while it referred to nothing.
class MissingReference : public Error {
 public:
  explicit MissingReference(const char* type);
};

// Thrown into code that waits for something which was cancelled.
class Cancelled : public Error {
 public:
  Cancelled() : Error("The operation was cancelled.") {}
};

// What a caught failure says, for logs; also for failures that aren't errors of ours.
std::string Describe(std::exception_ptr failure);

// The readable name of a type as typeid gives it, without its namespace.
std::string ReadableTypeName(const char* typeIdName);

}  // namespace Engine
