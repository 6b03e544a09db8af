// The one object of a class, made when it is first asked for: class PlayerSave : public
// Singleton<PlayerSave>.
//
// Main thread only; making or ending one on another thread throws. The end of the world ends them all, the
// latest first.
#pragma once
#include <memory>

namespace Zal {

class SingletonBase {
 public:
  SingletonBase() = default;
  SingletonBase(const SingletonBase&) = delete;
  SingletonBase& operator=(const SingletonBase&) = delete;
  virtual ~SingletonBase() = default;

  // Throws InvalidOperation on any other thread than the one that first made or ended a singleton.
  static void CheckThread();
  // The next thread that makes a singleton becomes the main one.
  static void DestroyAll();

 protected:
  // Makes the instance known, then initialises it: OnInitialize may already ask for it.
  static void Keep(std::unique_ptr<SingletonBase> instance);
  static void End(SingletonBase& instance);

 private:
  virtual void OnInitialize() {}
  virtual void OnShutDown() {}
  virtual void Forget() = 0;
  static void Drop(SingletonBase& instance);
};

template <class T>
class Singleton : public SingletonBase {
 public:
  static T& Instance() {
    Create();
    return *_instance;
  }
  static void Create() {
    if (_instance) [[likely]]
      return;
    CheckThread();
    auto created = std::make_unique<T>();
    _instance = created.get();
    Keep(std::move(created));
  }
  // The next use makes a new one.
  static void Destroy() {
    if (_instance) End(*_instance);
  }
  static bool IsValid() { return _instance != nullptr; }

 private:
  void Forget() final { _instance = nullptr; }

  static inline T* _instance = nullptr;
};

}  // namespace Zal
