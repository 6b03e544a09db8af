// Where web-service requests go. A request finds the manager of its route, or of the route's nearest
// ancestor. Routes are told apart by their identity.
#pragma once
#include <string>
#include <string_view>

namespace OrvexNet {

class Route {
 public:
  // What a route leaves empty is its parent's.
  constexpr explicit Route(const Route* parent = nullptr, std::string_view path = {},
                           std::string_view key = {})
      : _parent(parent), _path(path), _key(key) {}
  Route(const Route&) = delete;

  constexpr const Route* Parent() const { return _parent; }
  // The paths of the route and its ancestors, with slashes between them.
  std::string FullPath() const;
  // The name under which the backend switches the service off; empty when it never does.
  constexpr std::string_view Key() const { return _key.empty() && _parent ? _parent->Key() : _key; }

 private:
  const Route* const _parent;
  const std::string_view _path, _key;
};

// The routes that several folders use. Others stand beside the calls that travel on them.
struct Routes {
  // The backend's own services: one dialect, one envelope around every answer.
  static constexpr Route Sorvel1{};
  static constexpr Route OutsideServices{&Sorvel1, "outsideservices", "OUTSIDESERVICES"};
  static constexpr Route Geoloc{&Sorvel1, "geoloc", "GEOLOC"};
  static constexpr Route Matchmaking{&Sorvel1, "matchmaking", "MATCHMAKING"};
  static constexpr Route Status{&Sorvel1, "status", "STATUS"};

  // The environment's services.
  static constexpr Route Sorvel2{nullptr, "public/gateway/command"};
  static constexpr Route Verezi{nullptr, "api"};
  static constexpr Route VereziHybrid{&Verezi};
  static constexpr Route VereziAuth{nullptr, "auth"};
};

}  // namespace OrvexNet
