#pragma once
#include <string>

/// The number of a test account, kept from run to run; 0 is none.
namespace KqCreateTestUser {
constexpr const char* EMAG_TEST_CREATE_TEST_USER = "EMAG_TEST_CREATE_TEST_USER";

int getTestUserIDOfInt();
std::string getTestUserIDOfString();  ///< empty for none
void setTestUserIDNext();
void SetTestUserIDFront();
}  // namespace KqCreateTestUser
