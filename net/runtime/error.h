// Failures that are expected in normal play, as values: each kind has a number within its module, a reason,
// and perhaps an inner error of another kind. Support finds a failure by its code, as in "O1-5-5", or by its
// identifier, as in "OrvexNet_RequestError_Http_NotFound".
//
//   class HttpError : public Error<HttpErrorReason> {
//    public:
//     using Error::Error;
//     uint16_t ModuleErrorCode() const override { return 3; }
//   };
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "base/support/logging.h"
#include "engine/core/ptr.h"
#include "engine/fields/type_of.h"

namespace OrvexNet {

struct ErrorPrefix {
  char Letter;
  std::string_view Name;
};

struct ErrorPrefixCode {
  static constexpr ErrorPrefix OrvexNet{'O', "OrvexNet"};
  static constexpr ErrorPrefix Game{'G', "Game"};
};

// A member of the enumeration that its kind of error uses.
struct ErrorReason {
  uint16_t Number;
  // The number in decimal when the member has no name.
  std::string Name;
};

class IError {
 public:
  virtual ~IError() = default;

  virtual ErrorPrefix Prefix() const = 0;
  virtual uint16_t ModuleErrorCode() const = 0;
  virtual ErrorReason PlainReason() const = 0;
  virtual const std::string& Message() const = 0;
  // The failure of another kind behind this one, or none.
  virtual Engine::Ptr<IError> InnerError() const = 0;
  // The exception behind the error, or none.
  virtual std::exception_ptr Exception() const = 0;
  // Adds what this error alone has to say: a line, then its message, then where it was made.
  virtual void Write(std::string& text, Orvex::LogLevel verbosity) const = 0;

  std::string GetErrorCode() const;
  std::string GetIdentifier() const;
  // With the reasons of all inner errors.
  std::string GetHierarchicalErrorCode() const;
  std::string GetHierarchicalIdentifier() const;

  // For logs: the inner errors follow from Debug on.
  std::string ToText(Orvex::LogLevel verbosity = Orvex::LogLevel::Debug) const;

 private:
  std::string ClassName() const;
};

class ErrorBase : public IError {
 public:
  ErrorPrefix Prefix() const override { return ErrorPrefixCode::OrvexNet; }
  const std::string& Message() const override { return _message; }
  Engine::Ptr<IError> InnerError() const override { return nullptr; }
  std::exception_ptr Exception() const override { return _exception; }
  void Write(std::string& text, Orvex::LogLevel verbosity) const override;

  // Where it was made, when its maker says so.
  std::string StackTrace;

 protected:
  ErrorBase(std::string message, std::exception_ptr exception)
      : _message(std::move(message)), _exception(std::move(exception)) {}
  static ErrorReason ReasonOf(const Engine::EnumerationType& type, uint16_t number);

 private:
  const std::string _message;
  const std::exception_ptr _exception;
};

template <class T>
class Error : public ErrorBase {
  static_assert(std::is_same_v<std::underlying_type_t<T>, uint16_t>, "reasons are 16-bit numbers");

 public:
  explicit Error(T reason, std::string message = "", std::exception_ptr exception = nullptr)
      : ErrorBase(std::move(message), std::move(exception)), _reason(reason) {}

  T Reason() const { return _reason; }
  ErrorReason PlainReason() const override {
    return ReasonOf(static_cast<const Engine::EnumerationType&>(Engine::TypeOf<T>()),
                    static_cast<uint16_t>(_reason));
  }

 private:
  const T _reason;
};

}  // namespace OrvexNet
