// Checks what is sent to the web services and what they answer, where a route's chain has a ValidationHandler
// (web_services.cpp). Each class declares its test once, in a .cpp that its users need anyway:
//
//   void ValidateAlias(const ChangeGamerIdBody& body, AccountInformation& account) {...}
//   const Validator<ChangeGamerIdBody, AccountInformation> ALIAS(&ValidateAlias);
//
// The test throws when it fails. Behind the class stand the services that it wants. Declarations happen
// before main() begins.
#pragma once
#include <functional>
#include <typeindex>

#include "base/services/service_provider.h"
#include "base/values/text.h"
#include "engine/core/object.h"

namespace OrvexNet {

class ValidatorLibrary {
 public:
  using Test = std::function<void(const Engine::Object&, const Orvex::IServiceProvider&)>;

  explicit ValidatorLibrary(Engine::Ptr<Orvex::IServiceProvider> services) : _services(std::move(services)) {}

  // Throws what the test of exactly this class throws; without one, every object is valid. Two tests that tie
  // for a class fail all validations.
  void Validate(const Engine::Object& object) const;

  // Of several tests for a class the one with the highest priority counts.
  static void Declare(std::type_index type, int32_t priority, Test test);

 private:
  const Engine::Ptr<Orvex::IServiceProvider> _services;
};

template <class T, class... Services>
struct Validator {
  explicit Validator(void (*test)(const T&, Services&...), int32_t priority = 0) {
    ValidatorLibrary::Declare(typeid(T), priority,
                              [test](const Engine::Object& object, const Orvex::IServiceProvider& services) {
                                test(static_cast<const T&>(object), *Resolve<Services>(services)...);
                              });
  }

 private:
  template <class S>
  static Engine::Ptr<S> Resolve(const Orvex::IServiceProvider& services) {
    if (Engine::Ptr<S> service = services.GetService<S>()) return service;
    throw Engine::ArgumentError(
        Orvex::Format("Validator extra parameter type \"{0}\" could not be found in the service provider.",
                      Engine::ReadableTypeName(typeid(S).name())));
  }
};

}  // namespace OrvexNet
