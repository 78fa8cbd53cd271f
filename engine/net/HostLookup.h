#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// Finds the addresses of a host. The system's own look-up may take long and cannot be cut short, so it has a thread
/// of its own, and nobody waits for it: whoever loses interest just drops the HostLookup.
class HostLookup {
public:
    explicit HostLookup(const std::string& host);

    /// None while the look-up goes on; empty when the host has no address.
    std::optional<std::vector<std::string>> addresses() const;

private:
    struct Answer;
    std::shared_ptr<Answer> answer_;
};
