/*
 * Declares a logger that puts a prefix before each line, and two variants that differ from it in
 * nothing but Prefix.
 */
#pragma once

#include "game/publisher/ILogger.h"

namespace game {

/// Writes only while the publisher's debug flag is on.
class PublisherLogger : public Object, public ILogger {
public:
    void QALog(const BuildString& buildString, const Ref<Object>& context = {}) const override;
    void QALogError(const BuildString& buildString, const Ref<Object>& context = {}) const override;

protected:
    // Asked anew for each line written. Nothing is put between prefix and text, so the blank at
    // the end belongs to it.
    virtual std::string Prefix() const { return "[Pellmark Log] "; }
};

class BattlePassLogger final : public PublisherLogger {
protected:
    std::string Prefix() const override { return "[Battle Pass log] "; }
};

class CustomLogger final : public PublisherLogger {
public:
    // The prefix is used as given: "Shop" and "open" would run together as "Shopopen", so it
    // should bring its own blank.
    explicit CustomLogger(std::string customPrefix) : _customPrefix(std::move(customPrefix)) {}

protected:
    std::string Prefix() const override { return _customPrefix; }

private:
    std::string _customPrefix;
};

/// On the project object.
class PublisherLoggerInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(PublisherLoggerInstaller)
};

}  // namespace game
