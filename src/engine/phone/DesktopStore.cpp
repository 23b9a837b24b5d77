/*
 * Plays a shop in which nobody is charged. A purchase runs from Buy, perhaps by way of the sheet
 * in Ask, to Complete, which saves it as unconfirmed, and on to Deliver, which strikes it off once
 * the listeners of OnPurchased have returned. What was left unconfirmed is delivered again by
 * Open, one frame after Start. Until then Buy sells nothing, so Start has to come first.
 */
#include "engine/phone/DesktopStore.h"

#include "engine/assets/Assets.h"
#include "engine/data/Ids.h"
#include "engine/data/TypeRegistry.h"
#include "engine/phone/StoreSheet.h"
#include "engine/time/Timers.h"

#include <cstdio>

namespace engine {

REGISTER_TYPE(StorePrices);

namespace {
// One value for the whole process: every DesktopStore reads it at the moment of Buy.
PurchaseOutcome outcome = PurchaseOutcome::Success;
}

void DesktopStore::UseOutcome(PurchaseOutcome wanted) { outcome = wanted; }

DesktopStore::DesktopStore() : DesktopStore(Assets::Load<StorePrices>("Configs/StorePrices")) {}

const CatalogueEntry* DesktopStore::Find(const std::string& productId) const {
    // The pointer leads into _catalogue, so it is stale once Start puts another catalogue there.
    const auto found = std::ranges::find(_catalogue.Products, productId, &CatalogueEntry::Id);
    return found == _catalogue.Products.end() ? nullptr : &*found;
}

void DesktopStore::Start(const ProductCatalogue& catalogue) {
    _catalogue = catalogue;
    // A frame's delay lets the caller of Start still subscribe to OnReady and OnPurchased.
    AfterFrames(1, Bind<&DesktopStore::Open>(this));
}

void DesktopStore::Open() {
    // Set before the event, so listeners can already ask prices and buy. After a second Start the
    // new catalogue holds, but nothing is announced or delivered again.
    if (std::exchange(_isReady, true)) return;
    OnReady.RaiseGuarded();
    // The game ended before it had granted these.
    const std::vector<Purchase> unconfirmed = _books->Unconfirmed;
    // Deliver erases from the saved list, which would upset a loop over that list itself; hence
    // the copy.
    for (const Purchase& purchase : unconfirmed) Deliver(purchase);
}

void DesktopStore::Buy(const std::string& productId) {
    if (!Find(productId)) return Log::Warning("The store has no product " + productId);
    if (!_isReady || outcome == PurchaseOutcome::Failure || outcome == PurchaseOutcome::Cancellation) return;
    // What is owned already skips the question and comes again through the branch below.
    if (outcome == PurchaseOutcome::Question && !IsOwned(productId)) return Ask(productId);
    // Ownership is looked up now, not in the next frame. Two quick presses on an unowned product
    // therefore both reach Complete, which has to sort out the second.
    AfterFrames(1, Bind(this, [this, productId, isPaid = IsOwned(productId)] {
                    isPaid ? Deliver({.ProductId = productId, .TransactionId = NewId()}, true) : Complete(productId);
                }));
}

void DesktopStore::Ask(const std::string& productId) {
    if (_sheet) return;
    const StorePrice price = Price(productId).value_or(StorePrice{});
    std::array<char, 64> text{};
    // 4.99 in USD reads "4.99 USD"; anything beyond 63 characters is cut off.
    std::snprintf(text.data(), text.size(), "%.2f %s", price.Amount.ToDouble(), price.Currency.c_str());
    _sheet = StoreSheet::Ask(text.data(), Bind(this, [this, productId] { Complete(productId); }));
}

void DesktopStore::Complete(const std::string& productId) {
    if (Find(productId)->Kind == ProductKind::NonConsumable) {
        if (IsOwned(productId)) return;  // a second press in the same frame
        const auto open = std::ranges::find(_books->Unconfirmed, productId, &Purchase::ProductId);
        // Keeps the old transaction id instead of booking the product twice. The copy is needed
        // because Deliver erases the very element that open points to.
        if (open != _books->Unconfirmed.end()) return Deliver(Purchase(*open));
    }
    const Purchase purchase{.ProductId = productId, .TransactionId = NewId()};
    // Saved before anyone hears of it: if the game dies while the reward is being granted, Open
    // finds the entry at the next start.
    _books->Unconfirmed.push_back(purchase);
    _books.Save();
    Deliver(purchase);
}

void DesktopStore::Deliver(const Purchase& purchase, bool isRestored) {
    const CatalogueEntry* entry = Find(purchase.ProductId);
    if (!entry || OnPurchased.IsEmpty()) return;  // nobody takes it: it comes again at the next start
    try {
        OnPurchased(New<Product>(*entry, purchase.TransactionId));
    } catch (...) {
        return detail::LogCurrentException({});  // not granted: the same
    }
    // Compared by transaction, not product, so two open purchases of the same consumable are
    // confirmed one by one. A restored purchase has a fresh id and matches nothing here.
    std::erase_if(_books->Unconfirmed,
                  [&](const Purchase& other) { return other.TransactionId == purchase.TransactionId; });
    if (entry->Kind == ProductKind::NonConsumable && !IsOwned(entry->Id)) _books->Owned.push_back(entry->Id);
    _books.Save();
    if (_analytics) {
        // Reached after granting and saving, so a purchase whose listener threw isn't reported.
        _analytics->ReportPurchase({.ProductId = entry->Id,
                                    .Price = Price(entry->Id).value_or(StorePrice{}),
                                    .TransactionId = purchase.TransactionId,
                                    .IsRestored = isRestored});
    }
}

std::optional<StorePrice> DesktopStore::Price(const std::string& productId) const {
    if (!_isReady || !_prices || !Find(productId)) return std::nullopt;
    const auto price = _prices->Prices.find(productId);
    if (price == _prices->Prices.end()) return std::nullopt;
    return StorePrice{.Amount = price->second, .Currency = _prices->Currency};
}

bool DesktopStore::IsOwned(const std::string& productId) const {
    return std::ranges::count(_books->Owned, productId) > 0;
}

}  // namespace engine
