// One value of any type, as bags hold it. It never changes, so that bags may share it. Reading compares no
// texts.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

#include "core/params/parameter_key.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"

namespace Zal {

class ParameterBase {
 public:
  virtual ~ParameterBase() = default;

  template <class T>
  bool Is() const {
    return _type == &MARK_OF<T>;
  }
  // The value when it was stored as a T. A reference is also read as one to a base class or an interface of
  // its object. Nothing else is converted: an int is no int64_t. What doesn't fit reads as T's default, and
  // is a mistake that the log tells with the key.
  template <class T>
  T getValue(const ParameterKey& key) const;

 protected:
  explicit ParameterBase(const char* type) : _type(type) {}

  // Its address tells one type from another.
  template <class T>
  static inline const char MARK_OF = 0;

 private:
  virtual const std::type_info& Type() const = 0;
  // A Ptr or a Ref to nothing.
  virtual bool RefersToNothing() const { return false; }
  void ReportReadAs(const std::type_info& type, const ParameterKey& key) const;
  // What a Ptr or a Ref refers to.
  virtual std::shared_ptr<Engine::Object> SharedObject() const { return nullptr; }
  virtual Engine::Object* SceneThing() const { return nullptr; }

  const char* _type;
};

template <class T>
class Parameter final : public ParameterBase {
 public:
  explicit Parameter(T value) : ParameterBase(&MARK_OF<T>), Value(std::move(value)) {}
  const T Value;

 private:
  template <class Target>
  static std::shared_ptr<Engine::Object> SharedObjectOf(const Engine::Ptr<Target>& value) {
    if constexpr (std::is_convertible_v<Target*, Engine::Object*>) return value.Shared();
    return nullptr;
  }
  static std::shared_ptr<Engine::Object> SharedObjectOf(const auto&) { return nullptr; }
  template <class Target>
  static Engine::Object* SceneThingOf(const Engine::Ref<Target>& value) {
    return dynamic_cast<Engine::Object*>(value.Get());
  }
  static Engine::Object* SceneThingOf(const auto&) { return nullptr; }

  template <class Target>
  static bool IsNothing(const Engine::Ptr<Target>& value) {
    return value == nullptr;
  }
  template <class Target>
  static bool IsNothing(const Engine::Ref<Target>& value) {
    return value == nullptr;
  }
  static bool IsNothing(const auto&) { return false; }

  const std::type_info& Type() const override { return typeid(T); }
  bool RefersToNothing() const override { return IsNothing(Value); }
  std::shared_ptr<Engine::Object> SharedObject() const override { return SharedObjectOf(Value); }
  Engine::Object* SceneThing() const override { return SceneThingOf(Value); }
};

template <class T>
struct ReferredBy {
  static constexpr bool IS_PTR = false, IS_REF = false;
};
template <class Target>
struct ReferredBy<Engine::Ptr<Target>> {
  static constexpr bool IS_PTR = true, IS_REF = false;
  using Type = Target;
};
template <class Target>
struct ReferredBy<Engine::Ref<Target>> {
  static constexpr bool IS_PTR = false, IS_REF = true;
  using Type = Target;
};

template <class T>
T ParameterBase::getValue(const ParameterKey& key) const {
  if (Is<T>()) [[likely]]
    return static_cast<const Parameter<T>*>(this)->Value;
  T value{};
  if constexpr (ReferredBy<T>::IS_PTR) {
    value = T(std::dynamic_pointer_cast<typename ReferredBy<T>::Type>(SharedObject()));
  } else if constexpr (ReferredBy<T>::IS_REF) {
    value = T(dynamic_cast<typename ReferredBy<T>::Type*>(SceneThing()));
  }
  if constexpr (ReferredBy<T>::IS_PTR || ReferredBy<T>::IS_REF) {
    if (value || RefersToNothing()) return value;
  }
  ReportReadAs(typeid(T), key);
  return value;
}

}  // namespace Zal
