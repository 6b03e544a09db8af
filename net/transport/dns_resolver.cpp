/*
 * Looks a host name up with the system's blocking resolver and returns its addresses as numeric
 * text. The lookup runs as background work, so that the thread that asks isn't held up, and a name
 * the system can't resolve ends it with a SocketError.
 */
#include "net/transport/dns_resolver.h"

#include <memory>
#include <netdb.h>
#include <sys/socket.h>

#include "engine/tasks/background.h"
#include "net/transport/socket.h"

namespace OrvexNet {

namespace {

std::string ToNumeric(const addrinfo& address) {
  char text[NI_MAXHOST];
  const int error =
      getnameinfo(address.ai_addr, address.ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST);
  return error ? std::string() : text;
}

std::vector<std::string> Resolve(const std::string& name) {
  // Without a socket type, the system would list the same address several times, once for each
  // type it supports.
  const addrinfo hints{.ai_socktype = SOCK_STREAM};
  addrinfo* found = nullptr;
  if (getaddrinfo(name.c_str(), nullptr, &hints, &found) != 0)
    throw SocketError(SocketErrorCode::HostNotFound);
  // Frees the whole list on every way out, also when adding to the vector throws.
  const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> list(found, freeaddrinfo);
  std::vector<std::string> addresses;
  for (const addrinfo* address = found; address; address = address->ai_next)
    addresses.push_back(ToNumeric(*address));
  return addresses;
}

}  // namespace

Engine::Task<std::vector<std::string>> DnsResolver::ResolveAsync(std::string name) {
  return Engine::RunInBackground([name = std::move(name)] { return Resolve(name); });
}

}  // namespace OrvexNet
