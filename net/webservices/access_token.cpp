#include "net/webservices/access_token.h"

namespace OrvexNet {

std::vector<Orvex::Serializer> SorvelAccessToken::Schemas() {
  using Orvex::Field;
  using Orvex::Serializer;
  return {
      Serializer::Structure<SorvelAccessToken>(
          {0, "sorvel", 51, "SorvelAccessToken"},
          {Field<bool>(0, "bypass"), Field<SorvelAccessTokenFields>(1, "fields")}),
      Serializer::Structure<SorvelAccessTokenFields>(
          {0, "sorvel", 50, "SorvelAccessTokenFields"},
          {Field<std::string>(0, "g"), Field<std::string>(1, "e"), Field<int64_t>(2, "a"),
           Field<Orvex::Guid>(3, "s"), Field<int64_t>(4, "n"), Field<int64_t>(5, "r"), Field<int64_t>(6, "x"),
           Field<std::set<std::string>>(10, "cb"), Field<std::map<std::string, int64_t>>(11, "cl"),
           Field<std::map<std::string, std::string>>(12, "cs")})};
}

}  // namespace OrvexNet
