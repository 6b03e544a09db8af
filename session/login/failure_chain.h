// A look into a failure and into those that led to it.
#pragma once
#include <exception>
#include <string>

namespace Zal {

class FailureChain {
 public:
  // None may be given.
  FailureChain(std::exception_ptr failure = nullptr);

  explicit operator bool() const { return _failure != nullptr; }
  std::exception_ptr Pointer() const { return _failure; }
  // The failure itself when it is a T, else none. Lives as long as this object.
  template <class T>
  const T* As() const {
    return dynamic_cast<const T*>(_exception);
  }
  template <class T>
  bool Is() const {
    return As<T>() != nullptr;
  }
  // Empty when there is none, or one that isn't an exception.
  std::string TypeName() const;
  std::string Message() const { return _exception ? _exception->what() : ""; }

  // The failure that led to this one, or none.
  FailureChain Cause() const;
  // The one with which everything began: this one when nothing led to it.
  FailureChain First() const;

 private:
  std::exception_ptr _failure;
  const std::exception* _exception = nullptr;
};

}  // namespace Zal
