#include "base/services/injector.h"

#include "base/values/dictionary.h"
#include "base/values/text.h"
#include "engine/core/log.h"

namespace Orvex {

namespace {

std::string NameOf(std::optional<std::type_index> type) {
  return type ? Engine::ReadableTypeName(type->name()) : std::string();
}

}  // namespace

InjectionException::InjectionException(std::string_view format, std::optional<std::type_index> interface,
                                       std::optional<std::type_index> implementation,
                                       std::exception_ptr cause)
    : Error(Format(format, NameOf(interface), NameOf(implementation)), cause),
      Interface(interface),
      Implementation(implementation) {}

std::exception_ptr InstantiatedServices::Dispose() {
  std::exception_ptr first;
  ByInterface.clear();
  while (!InOrderOfCreation.empty()) {
    const ServiceInstance latest = std::move(InOrderOfCreation.back());
    InOrderOfCreation.pop_back();
    try {
      if (latest.Disposable) latest.Disposable->Dispose();
    } catch (...) {
      if (first) Engine::LogError("Orvex.Services", Engine::Describe(std::current_exception()));
      if (!first) first = std::current_exception();
    }
  }
  return first;
}

// An object that services need: one that the container makes, or one that the parent supplies.
class Injector::Instance {
 public:
  virtual ~Instance() = default;

  // The object as itself; whoever needs it under another type converts it.
  const std::shared_ptr<void>& Object() const { return _object; }
  virtual void Instantiate(InstantiatedServices& made) = 0;

 protected:
  enum class State { Inactive, Creating, Active, Error };

  // Runs the one creation of this instance.
  template <class Create>
  void Activate(Create create) {
    if (_state != State::Inactive) return;
    _state = State::Creating;
    try {
      _object = create();
    } catch (...) {
      _state = State::Error;
      throw;
    }
    _state = State::Active;
  }

  std::shared_ptr<void> _object;
  State _state = State::Inactive;
};

namespace {

class ExternalInstance : public Injector::Instance {
 public:
  ExternalInstance(Engine::Ptr<IServiceProvider> provider, std::type_index request)
      : _provider(std::move(provider)), _request(request) {}

  void Instantiate(InstantiatedServices&) override {
    Activate([this] {
      try {
        return _provider->GetService(_request);
      } catch (...) {
        throw InjectionException("Resolve failed for external service \"{0}\".", _request, std::nullopt,
                                 std::current_exception());
      }
    });
  }

 private:
  const Engine::Ptr<IServiceProvider> _provider;
  const std::type_index _request;
};

// Who supplies a dependency. Without an instance there is nobody, and nobody is needed.
struct InstanceReference {
  ServiceDependency Needed;
  std::shared_ptr<Injector::Instance> Instance;
  // None for what the parent supplies, which has the right type already.
  std::shared_ptr<void> (*Convert)(const std::shared_ptr<void>&) = nullptr;
};

class InjectInstance : public Injector::Instance {
 public:
  explicit InjectInstance(const ServiceImplementation& implementation) : _implementation(implementation) {}

  const ServiceImplementation& Implementation() const { return _implementation; }
  void SetReferences(std::vector<InstanceReference> requires_) { _requires = std::move(requires_); }

  void Instantiate(InstantiatedServices& made) override {
    if (_state == State::Creating) {
      throw InjectionException("Injection dependency cycle trying to construct \"{1}\" again.", std::nullopt,
                               _implementation.Type);
    }
    Activate([&] { return Make(made); });
  }

 private:
  std::shared_ptr<void> Make(InstantiatedServices& made) {
    std::vector<std::shared_ptr<void>> arguments;
    for (const InstanceReference& reference : _requires) arguments.push_back(Argument(reference, made));
    try {
      return made.InOrderOfCreation.emplace_back(_implementation.Make(arguments)).Object;
    } catch (...) {
      throw InjectionException("Injected instantiation failed for \"{1}\".", std::nullopt,
                               _implementation.Type, std::current_exception());
    }
  }

  std::shared_ptr<void> Argument(const InstanceReference& reference, InstantiatedServices& made) const {
    if (!reference.Instance) return nullptr;
    reference.Instance->Instantiate(made);
    const std::shared_ptr<void>& object = reference.Instance->Object();
    if (object) return reference.Convert ? reference.Convert(object) : object;
    if (reference.Needed.IsOptional) return nullptr;
    throw InjectionException("Cannot find external referenced service \"{0}\" from \"{1}\".",
                             reference.Needed.Type, _implementation.Type);
  }

  const ServiceImplementation& _implementation;
  std::vector<InstanceReference> _requires;
};

// Finds the suppliers of all dependencies within one list of definitions.
class DescriptorBuilder {
 public:
  explicit DescriptorBuilder(const Engine::Ptr<IServiceProvider>& parent) : _parent(parent) {}

  std::vector<Injector::Descriptor> Build(const std::vector<ServiceDefinition>& services) {
    std::vector<Injector::Descriptor> descriptors;
    for (const ServiceDefinition& service : services) {
      std::shared_ptr<InjectInstance>& instance = _instances[service.Implementation->Type];
      if (!instance) instance = std::make_shared<InjectInstance>(*service.Implementation);
      descriptors.push_back({service.Interface, instance});
    }
    for (const Injector::Descriptor& descriptor : descriptors) {
      if (!descriptor.Interface || _exported.emplace(descriptor.Interface->Type, &descriptor).second)
        continue;
      throw InjectionException("There is more than one exported service with interface \"{0}\".",
                               descriptor.Interface->Type, std::nullopt);
    }
    for (const auto& [_, instance] : _instances) instance->SetReferences(Resolve(instance->Implementation()));
    return descriptors;
  }

 private:
  std::vector<InstanceReference> Resolve(const ServiceImplementation& implementation) {
    std::vector<InstanceReference> references;
    for (const ServiceDependency& needed : implementation.Dependencies) {
      const auto exported = _exported.find(needed.Type);
      if (exported != _exported.end()) {
        // The descriptors own their instances; owning each other, a cycle of them would never be freed.
        const std::shared_ptr<Injector::Instance> unowned(std::shared_ptr<void>(),
                                                          exported->second->Made.get());
        references.push_back({needed, unowned, exported->second->Interface->Convert});
      } else if (_parent) {
        std::shared_ptr<ExternalInstance>& external = _external[needed.Type];
        if (!external) external = std::make_shared<ExternalInstance>(_parent, needed.Type);
        references.push_back({needed, external});
      } else if (needed.IsOptional) {
        references.push_back({needed, nullptr});
      } else {
        throw InjectionException("Cannot find referenced service \"{0}\" from \"{1}\".", needed.Type,
                                 implementation.Type);
      }
    }
    return references;
  }

  const Engine::Ptr<IServiceProvider>& _parent;
  Dictionary<std::type_index, std::shared_ptr<InjectInstance>> _instances;
  std::unordered_map<std::type_index, const Injector::Descriptor*> _exported;
  std::unordered_map<std::type_index, std::shared_ptr<ExternalInstance>> _external;
};

}  // namespace

std::vector<Injector::Descriptor> Injector::CreateDescriptors(const std::vector<ServiceDefinition>& services,
                                                              const Engine::Ptr<IServiceProvider>& parent) {
  return DescriptorBuilder(parent).Build(services);
}

InstantiatedServices Injector::Instantiate(const std::vector<Descriptor>& descriptors) {
  InstantiatedServices made;
  try {
    for (const Descriptor& descriptor : descriptors) {
      descriptor.Made->Instantiate(made);
      if (!descriptor.Interface || !descriptor.Made->Object()) continue;
      made.ByInterface[descriptor.Interface->Type] = descriptor.Interface->Convert(descriptor.Made->Object());
    }
  } catch (...) {
    if (const std::exception_ptr failure = made.Dispose()) {
      Engine::LogError("Orvex.Services", Engine::Describe(failure));
    }
    throw;
  }
  return made;
}

}  // namespace Orvex
