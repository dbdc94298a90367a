// Accounts, logins and profiles.
#pragma once

#include <optional>
#include <vector>

#include "online/messages/CommonMessages.h"

namespace game {

// Answers both a registration and a login, through the two Respond aliases below.
struct LoginData {
  std::string token;
  int uid = 0;
  int new_mail_num = 0;
  std::string nick_name;
  std::string avatar;  // its number as text
  int64_t time_stamp = 0;
  std::string flag;  // empty: the default one
  bool in_black_list = false;
  FIELDS(LoginData, token, uid, new_mail_num, nick_name, avatar, time_stamp, flag, in_black_list)
};

struct RegisterRequest {
  int gender = 0;
  std::string account;
  int channel = 0;
  std::string id_card;
  std::string password;  // in Base64
  std::string avatar;
  std::string nick_name;
  FIELDS(RegisterRequest, gender, account, channel, id_card, password, avatar, nick_name)
};
using RegisterRespond = Respond<LoginData>;

// Has all four fields of ThirdLoginRequest besides its own, but is a separate type, because a
// record's name picks the address it is sent to.
struct LoginRequest {
  int channel = 0;
  std::string account;
  std::string password;  // in Base64
  std::string app_version;
  std::string access_token;
  std::string mackey;
  int account_type = 0;
  std::string third_token;
  std::string mac_id;
  FIELDS(LoginRequest, channel, account, password, app_version, access_token, mackey, account_type,
         third_token, mac_id)
};
// With an account of a sign-in provider.
struct ThirdLoginRequest {
  int account_type = 0;
  int channel = 0;
  std::string third_token;
  std::string mac_id;
  FIELDS(ThirdLoginRequest, account_type, channel, third_token, mac_id)
};
using LoginRespond = Respond<LoginData>;

struct BindRequest {
  int account_type = 0;
  std::string third_token;
  int uid = 0;
  FIELDS(BindRequest, account_type, third_token, uid)
};
// A type of its own and not an alias of EmptyRequest, so that its name can pick its own address.
struct UpdateBindInfoRequest : EmptyRequest {};
// One link to a provider's account. The answer holds a list of them, and its optional has to be
// checked before the list is read.
struct Binding {
  int account_type = 0;
  std::string third_token;
  FIELDS(Binding, account_type, third_token)
};
// Absent data aren't the same as none.
using UpdateBindInfoRespond = Respond<std::optional<std::vector<Binding>>>;

struct ModifyNicknameRequest {
  std::string nick_name;
  FIELDS(ModifyNicknameRequest, nick_name)
};
struct ModifyAvatarRequest {
  std::string avatar;
  FIELDS(ModifyAvatarRequest, avatar)
};
// Overlaps with the two requests above; the fields alone don't tell them apart, the type's name
// does.
struct ModifyAvatarAndNickname {
  std::string avatar;
  std::string nick_name;
  FIELDS(ModifyAvatarAndNickname, avatar, nick_name)
};
// Carries a flag besides avatar and nickname, and no account whatever the name says. The spelling
// takes part in finding the address, so a new name needs the same change in ServerConfig.
struct ModifgFlagAndAccountRequest {
  std::string avatar;
  std::string flag;
  std::string nick_name;
  FIELDS(ModifgFlagAndAccountRequest, avatar, flag, nick_name)
};

// Asks whether a nickname may be used.
struct ChangeNameRequest {
  std::string msg;
  std::string app_key;
  std::string account;
  std::string ip;
  int tpid = 0;
  std::string sign;
  FIELDS(ChangeNameRequest, msg, app_key, account, ip, tpid, sign)
};
// A fresh record has action 0, which reads as allowed, so look at the answer's code before this.
struct FilterResult {
  std::string result;
  int action = 0;  // not 0: refused
  std::vector<std::string> hits;
  std::vector<int> types;
  float ai = 0;
  FIELDS(FilterResult, result, action, hits, types, ai)
};
using ChangeNameRespond = Respond<FilterResult>;

struct DeleteAccountRequest : EmptyRequest {};

}  // namespace game
